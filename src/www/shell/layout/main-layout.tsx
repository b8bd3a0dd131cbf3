/*
 * Lays out the window's columns with the bars and notices around them, or a loader in their place.
 * It holds no state: each slot is a node from the caller, and the Escape hotkey exists only when a
 * handler is given.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { TabIndexProvider } from "#www/uikit/services/focus/tab-index-provider.tsx";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import "./main-layout.css";

const block = appBlock("main-layout");

export interface MainLayoutProps {
  /**
   * Bound while the loader shows as well, since the hotkey stands outside that choice.
   */
  onEsc?: (() => void) | undefined;
  ARIAHidden?: boolean | undefined;
  /**
   * Only sets a class, so the children stay mounted and keep their state.
   */
  hidden?: boolean | undefined;
  /**
   * Takes the place of the toolbar, the notices and the children, which are unmounted meanwhile.
   * The connection status is drawn either way, so a failing connection can be seen during loading.
   */
  showLoader?: boolean | undefined;
  connectionStatus: ReactNode;
  /** Notices over everything else. */
  topContent?: ReactNode;
  beforeLayoutContent?: ReactNode;
  statusBar?: ReactNode;
  /** Bar across the services of the operator. */
  toolbar?: ReactNode;
  children: ReactNode;
}

export function MainLayout(props: MainLayoutProps) {
  // A false ARIAHidden is turned into undefined below, which leaves the attribute out instead of
  // writing aria-hidden="false".
  const { onEsc, ARIAHidden, hidden, showLoader, connectionStatus, toolbar, children } = props;
  return (
    <div className={block({ hidden, "row-layout": Boolean(toolbar) })} aria-hidden={ARIAHidden || undefined}>
      <TabIndexProvider baseIndex={0}>
        {onEsc && <AppHotkey name="CloseAllChats" preventDefault listener={onEsc} />}
        {showLoader ? (
          <div className={block("loader")}>
            <Loader visible ARIALabel={i18n("common.loading")} />
            {connectionStatus}
          </div>
        ) : (
          <>
            {toolbar}
            <div className={block("content")}>
              {props.topContent}
              {props.beforeLayoutContent}
              <div className={block("columns")}>{children}</div>
              {props.statusBar}
              {connectionStatus}
            </div>
          </>
        )}
      </TabIndexProvider>
    </div>
  );
}
