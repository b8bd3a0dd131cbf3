/*
 * Builds menus from templates and runs an item's action when its id is pressed. The ids come from
 * one counter that all menus share, so items built from different templates never have the same
 * id.
 */
import { app } from "#host/app.ts";

export interface MenuItemConstructorOptions {
  label?: string;
  role?: string;
  type?: string;
  enabled?: boolean;
  click?: () => void;
  submenu?: MenuItemConstructorOptions[];
}

export interface MenuItem extends Omit<MenuItemConstructorOptions, "submenu"> {
  id: number;
  accelerator?: string;
  submenu?: Menu;
}

const roles: Record<string, () => void> = { quit: () => app.quit() };
let lastId = 0;

export class Menu {
  readonly items: MenuItem[];

  constructor(items: MenuItem[] = []) {
    this.items = items;
  }

  static buildFromTemplate(template: MenuItemConstructorOptions[]): Menu {
    return new Menu(
      template.map(({ submenu, ...options }) => ({
        ...options,
        id: ++lastId,
        ...(submenu && { submenu: Menu.buildFromTemplate(submenu) }),
      })),
    );
  }

  /** Windows of ours have no menu bar on this desktop. */
  static setApplicationMenu(_menu: Menu | null): void {}

  /**
   * Searches this menu's own items. An item's `click` goes before its role, and an id that is not
   * found does nothing.
   */
  press(id: number): void {
    const item = this.items.find(candidate => candidate.id === id);
    if (item?.click) item.click();
    else roles[item?.role ?? ""]?.();
  }
}
