/*
 * Speaks the X11 protocol over a socket, as far as a few window requests need it. Display.open
 * connects, and #greet exchanges the setup and reads the first screen before anything else is
 * sent. After that #request numbers what it writes, #ask files a resolver under that number, and
 * #read cuts the input into messages, settling resolvers or emitting "change". The server counts
 * requests too, so all of them must go through #request, or answers would reach the wrong caller.
 */
import { EventEmitter } from "node:events";
import { createConnection, type Socket } from "node:net";
import { readCookie } from "./authority.ts";

const opcode = {
  changeWindowAttributes: 2,
  mapWindow: 8,
  unmapWindow: 10,
  configureWindow: 12,
  getGeometry: 14,
  queryTree: 15,
  internAtom: 16,
  getProperty: 20,
  sendEvent: 25,
  translateCoordinates: 40,
  setInputFocus: 42,
};
/**
 * Event codes of the core protocol that are passed on; others are dropped in #read.
 */
const eventKinds: Record<number, string> = { 9: "focus", 10: "blur", 18: "unmap", 19: "map", 22: "configure" };
const structureAndFocusChanges = (1 << 17) | (1 << 21);

/** Atoms that every server knows by these numbers. */
const wmClass = 67;
const textType = 31;

/**
 * Bytes missing to a multiple of four: 5 gives 3, and 8 gives 0 thanks to the outer remainder.
 */
const pad = (length: number) => (4 - (length % 4)) % 4;

/** The few requests that windows of ours need of an X server: find, show, hide, raise, focus, and hear of changes. */
export class Display extends EventEmitter {
  root = 0;
  width = 0;
  height = 0;
  #socket: Socket;
  #input: Buffer = Buffer.alloc(0);
  #sequence = 0;
  /**
   * Resolvers by sequence number. An error from the server settles one with undefined rather than
   * rejecting.
   */
  #answers = new Map<number, (answer: Buffer | undefined) => void>();
  #atoms = new Map<string, Promise<number>>();

  private constructor(socket: Socket) {
    super();
    // Each window adds a listener of its own, and beyond ten Node would warn of a leak.
    this.setMaxListeners(0);
    this.#socket = socket;
  }

  static async open(name = process.env.DISPLAY ?? ""): Promise<Display> {
    // ":1.0" gives an empty host and number 1, hence the local socket X1; "box:2" gives TCP port
    // 6002. The screen after the dot is ignored.
    const [, host = "", number = ""] = /^([^:]*):(\d+)/.exec(name) ?? [];
    if (number === "") throw new Error("No display is set");
    const isLocal = host === "" || host === "unix";
    const socket = isLocal
      ? createConnection(`/tmp/.X11-unix/X${number}`)
      : createConnection({ host, port: 6000 + Number(number) });
    const display = new Display(socket);
    await display.#greet(number);
    return display;
  }

  async #greet(number: string): Promise<void> {
    const { name, data } = readCookie(number);
    // Twelve bytes of header, then name and data, each padded. An 18-byte name and 16 bytes of
    // data make 12 + 20 + 16 = 48.
    const greeting = Buffer.alloc(12 + name.length + pad(name.length) + data.length + pad(data.length));
    // Declares little-endian order, on which all the LE reads and writes in this class depend.
    greeting.write("l", 0);
    greeting.writeUInt16LE(11, 2);
    greeting.writeUInt16LE(name.length, 6);
    greeting.writeUInt16LE(data.length, 8);
    greeting.write(name, 12);
    data.copy(greeting, 12 + name.length + pad(name.length));
    await new Promise<void>((resolve, reject) => {
      this.#socket.once("error", reject);
      const read = (chunk: Buffer) => {
        this.#input = Buffer.concat([this.#input, chunk]);
        // The reply may come in pieces. Eight bytes are needed to learn its length, which is
        // counted in units of four.
        if (this.#input.length < 8) return;
        const length = 8 + this.#input.readUInt16LE(6) * 4;
        if (this.#input.length < length) return;
        this.#socket.off("data", read);
        if (this.#input[0] !== 1) return reject(new Error("The display refuses this program"));
        this.#readScreen(this.#input);
        // Bytes behind the setup already belong to the next message and stay in the buffer for
        // #read.
        this.#input = this.#input.subarray(length);
        this.#socket.on("data", next => this.#read(next));
        // The listener above serves for one error; a later one without any listener would be
        // thrown and end the process.
        this.#socket.on("error", () => {});
        resolve();
      };
      this.#socket.on("data", read);
      this.#socket.write(greeting);
    });
    // An idle connection alone should not keep the process running.
    this.#socket.unref();
  }

  #readScreen(setup: Buffer): void {
    const vendor = setup.readUInt16LE(24);
    const formats = setup[29] ?? 0;
    // The first screen lies behind the fixed part, the padded vendor name and eight bytes per
    // format: a vendor of 20 bytes and 7 formats give 40 + 20 + 56 = 116.
    const screen = 40 + vendor + pad(vendor) + formats * 8;
    this.root = setup.readUInt32LE(screen);
    this.width = setup.readUInt16LE(screen + 20);
    this.height = setup.readUInt16LE(screen + 22);
  }

  #read(chunk: Buffer): void {
    this.#input = Buffer.concat([this.#input, chunk]);
    while (this.#input.length >= 32) {
      const kind = this.#input[0] ?? 0;
      // Errors and events take 32 bytes. A reply, kind 1, adds as many units of four as its length
      // field says.
      const length = kind === 1 ? 32 + this.#input.readUInt32LE(4) * 4 : 32;
      // The rest is still on its way; the part already here waits in the buffer for the next
      // chunk.
      if (this.#input.length < length) return;
      const message = this.#input.subarray(0, length);
      this.#input = this.#input.subarray(length);
      if (kind <= 1) {
        const sequence = message.readUInt16LE(2);
        const answer = this.#answers.get(sequence);
        this.#answers.delete(sequence);
        // Errors of requests that nobody waits for find no resolver and are dropped.
        answer?.(kind === 1 ? message : undefined);
        continue;
      }
      // The top bit marks events that another client sent, as window managers do: 150 becomes 22,
      // "configure".
      const event = eventKinds[kind & 0x7f];
      if (event) this.emit("change", event, message.readUInt32LE(4));
    }
  }

  #request(code: number, detail: number, values: Buffer): number {
    const request = Buffer.alloc(4 + values.length + pad(values.length));
    request[0] = code;
    request[1] = detail;
    // The length counts units of four and includes the header: 5 bytes of values make 4 + 5 + 3 =
    // 12, written as 3.
    request.writeUInt16LE(request.length / 4, 2);
    values.copy(request, 4);
    this.#socket.write(request);
    // The first request is number 1. The count wraps at 16 bits because answers carry no more than
    // that.
    this.#sequence = (this.#sequence + 1) & 0xffff;
    return this.#sequence;
  }

  #ask(code: number, detail: number, values: Buffer): Promise<Buffer | undefined> {
    const sequence = this.#request(code, detail, values);
    // Filed in the same turn as the write, so no answer can be read before its resolver is there.
    return new Promise(resolve => this.#answers.set(sequence, resolve));
  }

  #numbers(...values: number[]): Buffer {
    const buffer = Buffer.alloc(values.length * 4);
    // Forces the value into 32 signed bits: 0xffffffff would be out of range for the write, but as
    // -1 it has the same four bytes.
    for (const [index, value] of values.entries()) buffer.writeInt32LE(value | 0, index * 4);
    return buffer;
  }

  atom(name: string): Promise<number> {
    const known = this.#atoms.get(name);
    if (known) return known;
    const head = Buffer.alloc(4);
    head.writeUInt16LE(name.length, 0);
    const answer = this.#ask(opcode.internAtom, 0, Buffer.concat([head, Buffer.from(name)]));
    const atom = answer.then(message => message?.readUInt32LE(8) ?? 0);
    // The promise is stored, so that calls made before the answer share one request. A refused
    // request yields 0.
    this.#atoms.set(name, atom);
    return atom;
  }

  async #children(window: number): Promise<number[]> {
    const answer = await this.#ask(opcode.queryTree, 0, this.#numbers(window));
    if (!answer) return [];
    // The count of children is at byte 16, and their ids follow the 32-byte head. A window that
    // has gone gives an empty list.
    return Array.from({ length: answer.readUInt16LE(16) }, (_, index) => answer.readUInt32LE(32 + index * 4));
  }

  async #classOf(window: number): Promise<string> {
    // The last value limits the answer to 256 units of four bytes.
    const answer = await this.#ask(opcode.getProperty, 0, this.#numbers(window, wmClass, textType, 0, 256));
    return answer ? answer.subarray(32, 32 + answer.readUInt32LE(16)).toString("latin1") : "";
  }

  /** Window managers put frames around windows, so the tree is searched two levels deep. */
  async findWindow(name: string): Promise<number | undefined> {
    for (const top of await this.#children(this.root)) {
      for (const window of [top, ...(await this.#children(top))]) {
        // The class property holds two texts with zero bytes behind them, so the name is looked
        // for inside it rather than compared.
        if ((await this.#classOf(window)).includes(name)) return window;
      }
    }
    return undefined;
  }

  /** From now on "change" tells when the window is mapped, unmapped, moved, sized or focused. */
  watch(window: number): void {
    // The second value says which attribute follows, here the event mask.
    this.#request(opcode.changeWindowAttributes, 0, this.#numbers(window, 1 << 11, structureAndFocusChanges));
  }

  map(window: number): void {
    this.#request(opcode.mapWindow, 0, this.#numbers(window));
  }

  unmap(window: number): void {
    this.#request(opcode.unmapWindow, 0, this.#numbers(window));
  }

  raise(window: number): void {
    // The mask picks the stacking mode, and 0 puts the window above its siblings.
    this.#request(opcode.configureWindow, 0, this.#numbers(window, 1 << 6, 0));
  }

  place(window: number, x: number, y: number): void {
    this.#request(opcode.configureWindow, 0, this.#numbers(window, 3, x, y));
  }

  async bounds(window: number): Promise<{ x: number; y: number; width: number; height: number } | undefined> {
    // Geometry is relative to the parent, which may be a frame, so the position comes from
    // translating the window's own corner to the root. If either request fails, there are no
    // bounds.
    const [size, place] = await Promise.all([
      this.#ask(opcode.getGeometry, 0, this.#numbers(window)),
      this.#ask(opcode.translateCoordinates, 0, this.#numbers(window, this.root, 0)),
    ]);
    if (!size || !place) return undefined;
    return {
      x: place.readInt16LE(12),
      y: place.readInt16LE(14),
      width: size.readUInt16LE(16),
      height: size.readUInt16LE(18),
    };
  }

  /** Asks the window manager, and serves itself where there is none. */
  async focus(window: number): Promise<void> {
    await this.#tellManager(window, "_NET_ACTIVE_WINDOW", [2, 0, 0]);
    // Sent after the message to the manager. The server refuses it for a window that is not
    // mapped, and that error is dropped.
    this.#request(opcode.setInputFocus, 1, this.#numbers(window, 0));
  }

  async setState(window: number, state: "ABOVE" | "DEMANDS_ATTENTION", isOn: boolean): Promise<void> {
    const atom = await this.atom(`_NET_WM_STATE_${state}`);
    // The first value adds the state with 1 and takes it away with 0.
    await this.#tellManager(window, "_NET_WM_STATE", [isOn ? 1 : 0, atom, 0]);
  }

  async #tellManager(window: number, name: string, values: number[]): Promise<void> {
    const message = Buffer.alloc(32);
    message[0] = 33;
    message[1] = 32;
    message.writeUInt32LE(window, 4);
    // The first use of a name waits for the server here, so requests made meanwhile go out ahead
    // of this message.
    message.writeUInt32LE(await this.atom(name), 8);
    for (const [index, value] of values.entries()) message.writeUInt32LE(value, 12 + index * 4);
    // Sent to the root with these masks, the message reaches the window manager, which listens
    // there for changes to its children.
    const substructure = (1 << 19) | (1 << 20);
    this.#request(opcode.sendEvent, 0, Buffer.concat([this.#numbers(this.root, substructure), message]));
  }
}
