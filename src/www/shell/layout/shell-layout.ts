/**
 * Decides from path, device and width how the sidebar, the chat list and the call widget stand.
 * These are pure functions: the input gives a layout kind, that gives whether the sidebar is
 * lasting, and both give the sidebar mode, on which list and widget depend. The order in
 * computeShellLayout follows this chain.
 */
export type DeviceSurface = "mobile" | "tablet" | "desktop";
export type ShellLayoutKind = "desktop" | "compact";
export type SidebarMode = "visible" | "mounted-hidden" | "suppressed";
export type CallWidgetPlacement = "none" | "sidebar" | "root";

export interface ShellLayout {
  surface: DeviceSurface;
  shellLayout: ShellLayoutKind;
  sidebarMode: SidebarMode;
  chatListVisible: boolean;
  callWidgetPlacement: CallWidgetPlacement;
  isTouchSidebarStack: boolean;
}

export interface ShellLayoutInput {
  surface: DeviceSurface;
  isDesktopLayout: boolean;
  /** Normalised route path. */
  path: string;
  hasActiveMeeting: boolean;
  isMeetingPath: boolean;
}

export function getShellLayoutKind(input: {
  isDesktopApp: boolean;
  isDesktopLayout: boolean;
  surface: DeviceSurface;
}): ShellLayoutKind {
  // Width is required in any case: a wide tablet is "desktop" in the desktop app and "compact"
  // outside it, and a narrow window is compact everywhere.
  return input.isDesktopLayout && (input.isDesktopApp || input.surface === "desktop") ? "desktop" : "compact";
}

export function computeShellLayout(input: ShellLayoutInput): ShellLayout {
  const { surface, isDesktopLayout, path } = input;
  const shellLayout = getShellLayoutKind({ isDesktopApp: true, isDesktopLayout, surface });
  // Lasting means that the sidebar has a column of its own beside the screen.
  const hasPersistentSidebar = isDesktopLayout && (surface !== "mobile" || shellLayout === "desktop");
  const sidebarMode = getSidebarMode(path, shellLayout, hasPersistentSidebar);
  return {
    surface,
    shellLayout,
    sidebarMode,
    chatListVisible: sidebarMode === "visible" || (sidebarMode === "mounted-hidden" && hasPersistentSidebar),
    callWidgetPlacement: getCallWidgetPlacement(input, sidebarMode, hasPersistentSidebar),
    isTouchSidebarStack: !hasPersistentSidebar && surface !== "desktop",
  };
}

/**
 * The path is compared exactly, so it must be normalised beforehand. The list's own page shows the
 * sidebar at any width; a narrow window at the root suppresses it.
 */
function getSidebarMode(path: string, shellLayout: ShellLayoutKind, hasPersistentSidebar: boolean): SidebarMode {
  if (path === "/chats") return "visible";
  if (path !== "/") return "mounted-hidden";
  if (shellLayout === "desktop") return "visible";
  return hasPersistentSidebar ? "mounted-hidden" : "suppressed";
}

function getCallWidgetPlacement(
  { hasActiveMeeting, isMeetingPath, surface }: ShellLayoutInput,
  sidebarMode: SidebarMode,
  hasPersistentSidebar: boolean,
): CallWidgetPlacement {
  // The order matters: a meeting's own page is settled before the sidebar mode is looked at, so
  // there the widget goes to a lasting sidebar or nowhere.
  if (!hasActiveMeeting) return "none";
  if (isMeetingPath) return hasPersistentSidebar ? "sidebar" : "none";
  if (sidebarMode === "visible" || (sidebarMode === "mounted-hidden" && hasPersistentSidebar)) return "sidebar";
  // Reached when no sidebar is in view. A narrow phone on "/chats/1" with a meeting running
  // elsewhere gets "root", a narrow desktop window "none".
  return surface === "desktop" ? "none" : "root";
}
