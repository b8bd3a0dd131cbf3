/*
 * Draws the connection notice: an icon, the text for the given state and, where that state permits
 * it, a retry button. The words and the decision about the button come from the functions beside
 * it, so the component keeps no state and only reports the press.
 */
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { type ConnectionState, canRetryConnection, getConnectionText, getRetryText } from "./connection-status.ts";
import "./connection-status-bar.css";

const block = appBlock("connection-status");

export function ConnectionStatusBar({ state, onRetry }: { state: ConnectionState; onRetry: () => void }) {
  return (
    <div className={block()} role="status">
      <SpriteIcon id="time-outline" size="sm" />
      <span className={block("text")}>{getConnectionText(state)}</span>
      {canRetryConnection(state) && (
        <Pressable onPress={onRetry} uiLoggerScope="btn_connect">
          <button type="button" className={block("retry")}>
            {getRetryText()}
          </button>
        </Pressable>
      )}
    </div>
  );
}
