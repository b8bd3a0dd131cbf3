/*
 * Keeps the theme, support address, settings visibility and readiness for a bar outside the
 * client, each as a field with a signal beside it. Setters write the field before they dispatch,
 * so a listener that reads the object sees the new value, and a latecomer can read the field.
 * Constructing the object does not publish it; attach does.
 */
import { Signal } from "#shared/signal/signal.ts";

export interface GlobalBarOptions {
  countTallyxFn?: (event: string, params?: Readonly<Record<string, unknown>>) => void;
  onLoginClick?: () => void;
  onUserIdSupportClick?: () => void;
  onSettingsClick?: () => void;
  supportUrl?: string;
  isSettingsVisible?: boolean;
  baseTabIndex?: number;
  transport: { readonly isReady: boolean; readonly onReady: { addListener(listener: () => void): unknown } };
}

/** What the bar over several services reads from the client's window. */
export class GlobalBarApi {
  /**
   * Not among the options, so it stays "light" until setTheme is called.
   */
  theme = "light";
  isMessengerReady = false;
  supportUrl: string | undefined;
  isSettingsVisible: boolean;
  readonly baseTabIndex: number | undefined;
  readonly onThemeChange = new Signal<string>();
  readonly onMessengerReady = new Signal();
  readonly onSupportUrlChange = new Signal<string>();
  readonly onSettingsVisibilityChange = new Signal<boolean>();
  readonly countTallyxFn: GlobalBarOptions["countTallyxFn"];
  readonly onLoginClick: GlobalBarOptions["onLoginClick"];
  readonly onUserIdSupportClick: GlobalBarOptions["onUserIdSupportClick"];
  readonly onSettingsClick: GlobalBarOptions["onSettingsClick"];

  /**
   * Settings count as visible unless the option says false. The handlers are gathered in
   * `callbacks` and may be undefined, so check before calling one.
   */
  constructor({ transport, supportUrl, isSettingsVisible = true, baseTabIndex, ...callbacks }: GlobalBarOptions) {
    this.supportUrl = supportUrl;
    this.isSettingsVisible = isSettingsVisible;
    this.baseTabIndex = baseTabIndex;
    this.countTallyxFn = callbacks.countTallyxFn;
    this.onLoginClick = callbacks.onLoginClick;
    this.onUserIdSupportClick = callbacks.onUserIdSupportClick;
    this.onSettingsClick = callbacks.onSettingsClick;
    // With a transport that is ready already, onMessengerReady fires inside the constructor,
    // before anyone can listen. Readers should look at isMessengerReady first and subscribe only
    // if it is false.
    if (transport.isReady) this.#setReady();
    else transport.onReady.addListener(() => this.#setReady());
  }

  setTheme(theme: string): void {
    this.theme = theme;
    this.onThemeChange.dispatch(theme);
  }

  setSupportUrl(url: string): void {
    this.supportUrl = url;
    this.onSupportUrlChange.dispatch(url);
  }

  setSettingsVisible(isVisible: boolean): void {
    this.isSettingsVisible = isVisible;
    this.onSettingsVisibilityChange.dispatch(isVisible);
  }

  attach(): void {
    Object.assign(globalThis, { globalBarApi: this });
  }

  #setReady(): void {
    this.isMessengerReady = true;
    this.onMessengerReady.dispatch();
  }
}
