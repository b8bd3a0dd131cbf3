/*
 * Draws a status line with a text and one action button, or nothing while it is not visible. The
 * caller owns the visibility: the buttons only call back, and the banner stays until the caller
 * passes visible as false.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import "./line-banner.css";

const block = appBlock("line-banner");

interface LineBannerProps {
  design?: string | undefined;
  visible: boolean;
  text: ReactNode;
  buttonText: string;
  onClick: () => void;
  /**
   * Takes effect only with the "line" design, which is also the default; under another design no
   * close button is drawn even if this is given.
   */
  onClose?: (() => void) | undefined;
}

/** A notice of one line with one answer. */
export function LineBanner({ design = "line", visible, text, buttonText, onClick, onClose }: LineBannerProps) {
  if (!visible) return null;
  return (
    <div className={block({ design })} role="status">
      <span className={block("text")}>{text}</span>
      <Button text={buttonText} onClick={onClick} uiLoggerScope="btn_accept" />
      {design === "line" && onClose && (
        <SpriteIconButton
          iconId="close-outline"
          size="sm"
          ARIALabel={i18n("common.close")}
          uiLoggerScope="btn_close"
          onClick={onClose}
        />
      )}
    </div>
  );
}
