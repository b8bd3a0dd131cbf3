/*
 * Puts an icon into the desktop's status area by serving two objects on the session bus, one for
 * the icon and one for its menu, and then registering with the desktop's watcher. The desktop
 * reads their properties and calls their methods; a click comes back as a `click` event or as a
 * press on the current menu. In the other direction a field is changed first and a signal then
 * tells the desktop to read it again.
 */
import { EventEmitter } from "node:events";
import type { Menu, MenuItem } from "./menu.ts";
import { sessionBus } from "./session-bus.ts";

const watcher = "org.kde.StatusNotifierWatcher";
const itemPath = "/StatusNotifierItem";
const menuPath = "/MenuBar";

const pixmaps = "a(iiay)";
/** Desktops ask for these as well, and must get an answer. */
const unusedProperties = {
  WindowId: 0,
  IconThemePath: "",
  IconPixmap: [],
  OverlayIconName: "",
  OverlayIconPixmap: [],
  AttentionIconName: "",
  AttentionIconPixmap: [],
  AttentionMovieName: "",
  ToolTip: ["", [], "Messenger", ""],
};

interface Picture {
  path: string;
}
/**
 * Each entry is a name and a variant, and the variant is written as signature and value:
 * `["label", ["s", "Quit"]]`.
 */
type Properties = [string, [string, unknown]][];
type Layout = [id: number, properties: Properties, children: [string, unknown][]];

const itemProperties = ({ label = "", type, enabled = true }: MenuItem): Properties => [
  ["label", ["s", label]],
  ["enabled", ["b", enabled]],
  ["type", ["s", type === "separator" ? "separator" : "standard"]],
];

/** An icon in the desktop's status area, where the desktop has one. */
export class Tray extends EventEmitter {
  #menu: Menu | undefined;
  #revision = 1;
  #isDestroyed = false;
  readonly #item: EventEmitter & { IconName: string; Status: string };
  readonly #menuSignals = new EventEmitter();

  constructor({ path }: Picture) {
    super();
    // A caller must be ready for this, or ask for the watcher beforehand.
    if (!sessionBus.has(watcher)) throw new Error("This desktop has no tray");
    const activate = () => void this.emit("click");
    // The served object is an emitter as well, because its signals go out through `emit`.
    this.#item = Object.assign(new EventEmitter(), {
      Category: "Communications",
      Id: "messenger-desktop",
      Title: "Messenger",
      Status: "Active",
      IconName: path,
      ItemIsMenu: false,
      Menu: menuPath,
      ...unusedProperties,
      Activate: activate,
      SecondaryActivate: activate,
      ContextMenu: () => {},
      Scroll: () => {},
    });
    sessionBus.serve(this.#item, itemPath, {
      name: "org.kde.StatusNotifierItem",
      methods: { Activate: ["ii", ""], SecondaryActivate: ["ii", ""], ContextMenu: ["ii", ""], Scroll: ["is", ""] },
      signals: { NewIcon: [""], NewStatus: ["s"] },
      properties: {
        Category: "s",
        Id: "s",
        Title: "s",
        Status: "s",
        IconName: "s",
        ItemIsMenu: "b",
        Menu: "o",
        WindowId: "i",
        IconThemePath: "s",
        IconPixmap: pixmaps,
        OverlayIconName: "s",
        OverlayIconPixmap: pixmaps,
        AttentionIconName: "s",
        AttentionIconPixmap: pixmaps,
        AttentionMovieName: "s",
        ToolTip: `(s${pixmaps}ss)`,
      },
    });
    this.#serveMenu();
    // Both objects are served by now, as the desktop may query them as soon as it knows the name.
    // A refusal comes after the constructor has returned, so it shows only in `isDestroyed`.
    sessionBus
      .call(watcher, "/StatusNotifierWatcher", watcher, "RegisterStatusNotifierItem", "s", [sessionBus.ownName])
      .catch(() => this.destroy());
  }

  setImage({ path }: Picture): void {
    this.#item.IconName = path;
    this.#item.emit("NewIcon");
  }

  setContextMenu(menu: Menu): void {
    this.#menu = menu;
    // A higher revision marks the desktop's copy as outdated, and 0 names the root, so the whole
    // menu is read again. The first menu is announced as revision 2.
    this.#menuSignals.emit("LayoutUpdated", ++this.#revision, 0);
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  destroy(): void {
    if (this.#isDestroyed) return;
    this.#isDestroyed = true;
    // The object stays on the bus; the status `Passive` lets the desktop hide the icon.
    this.#item.Status = "Passive";
    this.#item.emit("NewStatus", "Passive");
  }

  #serveMenu(): void {
    // The root has the id 0, which no built item shares, since their ids start at 1. Each child is
    // a variant and so carries its own signature.
    const layout = (): Layout => [
      0,
      [["children-display", ["s", "submenu"]]],
      (this.#menu?.items ?? []).map(item => ["(ia{sv}av)", [item.id, itemProperties(item), []]]),
    ];
    // Desktops report other events too, such as hovering, and these are ignored.
    const press = (id: number, event: string) => event === "clicked" && this.#menu?.press(id);
    Object.assign(this.#menuSignals, {
      Version: 3,
      Status: "normal",
      TextDirection: "ltr",
      IconThemePath: [],
      // Built from the current menu at each request, so a new menu needs no second export.
      GetLayout: () => [this.#revision, layout()],
      GetGroupProperties: (ids: number[]) => [
        (this.#menu?.items ?? []).filter(({ id }) => ids.includes(id)).map(item => [item.id, itemProperties(item)]),
      ],
      Event: (id: number, event: string) => void press(id, event),
      // False tells the desktop that its layout is still current and need not be fetched before
      // opening.
      AboutToShow: () => false,
    });
    sessionBus.serve(this.#menuSignals, menuPath, {
      name: "com.canonical.dbusmenu",
      methods: {
        GetLayout: ["iias", "u(ia{sv}av)"],
        GetGroupProperties: ["aias", "a(ia{sv})"],
        Event: ["isvu", ""],
        AboutToShow: ["i", "b"],
      },
      signals: { LayoutUpdated: ["ui"] },
      properties: { Version: "u", Status: "s", TextDirection: "s", IconThemePath: "as" },
    });
  }
}
