/** Every channel between the main process and the pages. No channel name is written as text anywhere else. */

export const IncomingCallChannel = {
  SHOW: "incoming-call:show",
  HIDE: "incoming-call:hide",
  ACCEPT_CALL: "incoming-call:accept-call",
  DECLINE_CALL: "incoming-call:decline-call",
  READY_TO_SHOW: "incoming-call:ready-to-show",
  DATA: "incoming-call:data",
  CLOSED: "incoming-call:closed",
} as const;

export const UiChannel = {
  OPEN_SETTINGS: "ui:open-settings",
  OPEN_USER_INFO: "ui:open-user-info",
  START_NEW_CALL: "ui:start-new-call",
  OPEN_CHAT_INFO: "ui:open-chat-info",
} as const;

export const ActiveCallChannel = { SHOW: "active-call:show" } as const;

export const WindowChannel = { CLOSE: "window:close", FOCUS: "window:focus" } as const;

export const PowerChannel = {
  SUSPEND: "power:suspend",
  RESUME: "power:resume",
  LOCK: "power:lock",
  UNLOCK: "power:unlock",
} as const;

export const SystemInfoChannel = { SNAPSHOT: "system-info:snapshot", META: "system-info:meta" } as const;

export const RpcChannel = { REQUEST: "ipc:channel:request", RESPONSE: "ipc:channel:response" } as const;

export const IconNotifierChannel = { START: "icon-notifier:start", STOP: "icon-notifier:stop" } as const;

export const UpdaterChannel = { UPDATER: "updater" } as const;

export const CommonChannel = {
  LOGIN: "login",
  LOGOUT: "logout",
  AUTH: "auth",
  TOKEN: "token",
  COUNTER: "counter",
  CURRENT_USER: "current_user",
  CURRENT_USER_STATUS: "current_user_status",
  CONTACTS_UPDATED: "contacts_updated",
  PHONE_DISCOVERY: "phone_discovery",
  TALLYX: "tallyx",
  UPDATE_EXPERIMENTS: "update_experiments",
  ERROR: "error",
  CLOSE: "close",
  OPEN: "open",
  READY: "ready",
  NOTIFICATION: "notification",
  TOAST: "toast",
  NOTIFICATION_TALLYX_CLOSE: "notification_tallyx:close",
  NOTIFICATION_TALLYX_FAILED: "notification_tallyx:failed",
  NOTIFICATION_TALLYX_SHOW: "notification_tallyx:show",
  NOTIFICATION_TALLYX_CLICK: "notification_tallyx:click",
  NOTIFICATION_CLICK: "notification:click",
  MIGRATION_GET_LOCAL_STORAGE_VALUES: "migration:get_local_storage_values",
  MIGRATION_LOCAL_STORAGE_APPLIED: "migration:local_storage_applied",
  SWITCH_TO_EXTERNAL: "switch-to-external",
  SWITCH_TO_INTERNAL: "switch-to-internal",
  RUM_EVENT: "rum_event",
  DEEPLINK: "deeplink",
  DOWNLOAD_CONFERENCE_HISTORY_FILE: "download_conference_history_file",
} as const;

export const AppChannel = {
  EDITOR_COMMAND: "editor:command",
  QUIT_AND_INSTALL: "quit-and-install",
  ICON_TASKBAR: "icon:taskbar",
  UPDATE_AVAILABLE: "update-available",
  OPEN_URL: "open-url",
  PAGE_ENVIRONMENT: "page-environment",
  LANG: "lang",
  IS_TEAM: "is-team",
  ROKKEL_URL: "rokkel-url",
  MUTE: "mute",
  LOGGER: "logger",
  CONTEXT_MENU: "contextmenu",
  ONLINE_STATUS_CHANGED: "online-status-changed",
} as const;

export const LogChannel = { DEBUG: "log:debug", ERROR: "log:error" } as const;

export const MediaAccessChannel = { REQUEST: "media-access:request", RESULT: "media-access:result" } as const;

export const IframeChannel = { CLOSE: "iframe-close" } as const;

export const DictionaryChannel = { ADD_TO_DICTIONARY_KEY: "add_to_dictionary_key" } as const;

export const WsTrafficChannel = {
  WS_IN_TRAFFIC_COUNTER: "ws_in_traffic",
  WS_OUT_TRAFFIC_COUNTER: "ws_out_traffic",
} as const;

/** Request types of `callMainProcess`: they travel inside `RpcChannel`, not as channels of their own. */
export const FileChannel = {
  FILE_OPEN: "file:open",
  START_SCREEN_RECORDING: "screen_recording:start",
  ADD_SCREEN_RECORDING_CHUNK: "screen_recording:add_chunk",
  END_SCREEN_RECORDING: "screen_recording:end",
} as const;

export const DownloadChannel = { DOWNLOAD: "download", RETRY: "download:retry", ABORT: "download:abort" } as const;

export const SettingsChannel = { GET: "settings:getSettings", SET: "settings:setSettings" } as const;

export const ScreenSourcesChannel = { GET: "screen_sources:get" } as const;

export const ipcChannels = {
  IncomingCallChannel,
  UiChannel,
  ActiveCallChannel,
  WindowChannel,
  PowerChannel,
  SystemInfoChannel,
  RpcChannel,
  FileChannel,
  IconNotifierChannel,
  DownloadChannel,
  UpdaterChannel,
  CommonChannel,
  AppChannel,
  LogChannel,
  SettingsChannel,
  MediaAccessChannel,
  IframeChannel,
  DictionaryChannel,
  WsTrafficChannel,
  ScreenSourcesChannel,
} as const;

type ValuesOf<T> = T extends Record<string, infer V> ? V : never;
export type IpcChannel = ValuesOf<(typeof ipcChannels)[keyof typeof ipcChannels]>;

export interface ScreenSource {
  id: string;
  name: string;
  thumbnail: string;
}

/** How a download goes on, told over the "download" channel. */
export interface DownloadProgress {
  fileId: string;
  messageId: string;
  path: string;
  status: "progress" | "complete" | "failed" | "canceled";
  loaded: number;
  total?: number;
}

/** What the engine knows of the place that a person clicked with the right button. */
export interface NativeContextMenu {
  x: number;
  y: number;
  frameURL: string;
  pageURL: string;
  isEditable: boolean;
  hasImageContents: boolean;
  misspelledWord: string;
  dictionarySuggestions: string[];
  editFlags: Record<`can${"Undo" | "Redo" | "Cut" | "Copy" | "Paste" | "Delete" | "SelectAll"}`, boolean>;
}

/** What a page may ask of the main process with `callMainProcess`: the argument and the answer of each request. */
export interface MainProcessRequests {
  "file:open": { payload: { filename: string; reveal: boolean }; answer: undefined };
  "screen_recording:start": { payload: { filename: string }; answer: undefined };
  "screen_recording:add_chunk": { payload: { chunk: ArrayBuffer; chunkDuration: number }; answer: undefined };
  "screen_recording:end": { payload: { withoutSave?: boolean }; answer: { filename: string } };
  download: {
    payload: { url: string; messageId: string; fileId: string; fileName: string };
    answer: { path: string };
  };
  "download:retry": { payload: { fileId: string }; answer: { path: string } };
  "download:abort": { payload: { fileId: string }; answer: undefined };
  "settings:getSettings": { payload: string[]; answer: Record<string, unknown> };
  "settings:setSettings": { payload: Record<string, unknown>; answer: undefined };
  "screen_sources:get": {
    payload: { types: ("window" | "screen")[]; thumbnailSize: { width: number; height: number } };
    answer: ScreenSource[];
  };
}
export type MainProcessRequestType = keyof MainProcessRequests;

export interface RpcRequest {
  type: MainProcessRequestType;
  id: string;
  payload: unknown;
}

export interface RpcResponse {
  id: string;
  payload?: unknown;
  error?: unknown;
}

/** An "ipc" event of the page's bus. */
export interface IpcEvent {
  type: string;
  data?: unknown;
}

export const EditorCommand = {
  ADD_TO_DICTIONARY: "add_to_dictionary",
  COPY: "copy",
  COPY_IMAGE: "copy_image",
  COPY_LINK: "copy_link",
  COPY_TEXT: "copy_text",
  CUT: "cut",
  DELETE: "delete",
  INSERT_LINK: "insert_link",
  PASTE: "paste",
  REDO: "redo",
  SELECT_ALL: "select_all",
  UNDO: "undo",
} as const;

export const ContextMenuActionType = { EDITOR_COMMAND: "editorCommand", ADD_TO_DICTIONARY: "addToDictionary" } as const;
