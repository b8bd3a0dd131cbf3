/*
 * Stands in for media that failed to load, either as a block with a text and a retry button or as
 * a bare warning icon. The block reads the error's code once, and that answer picks both the
 * default text and whether a retry is offered.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { EntityPreview } from "#www/uikit/kit/entity-block/entity-layouts.tsx";
import { HtmlContent } from "#www/uikit/kit/html-content/html-content.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Layout } from "#www/uikit/kit/layout/layout.tsx";
import type { Props } from "#www/uikit/props.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./media-load-error.css";

const block = uiBlock("media-load-error");

export type MediaLoadErrorProps = Props<{
  text?: string;
  name?: ReactNode;
  retryText?: string;
  onRetry?: () => void;
  icon?: boolean;
  error?: unknown;
  className?: ClassMixin;
}>;

/**
 * The error may be anything, so its shape is tested first: `typeof null` is "object" too, and `in`
 * would throw on it. A string or a missing error gives undefined and counts as an ordinary
 * failure.
 */
const errorCode = (error: unknown) =>
  typeof error === "object" && error !== null && "code" in error ? error.code : undefined;

/** In place of a file that could not be loaded. */
export function MediaLoadError(props: MediaLoadErrorProps) {
  const { error, icon = true, onRetry, retryText = i18n("error.file_load.button_text") } = props;
  // A file that no longer exists is not worth another try.
  const isMissing = errorCode(error) === "file_not_found";
  // A text from the caller wins over both defaults, even for a missing file.
  const { text = i18n(isMissing ? "error.file_load.not_found" : "error.file_load.text") } = props;
  const tabIndex = useGetTabIndex()(1);
  // The button needs both a handler and an error that may pass. With `{ code: "file_not_found" }`
  // this is false although `onRetry` is given, and no action is drawn.
  const retry = onRetry && !isMissing && <Button inverted text={retryText} onClick={onRetry} tabIndex={tabIndex} />;
  return (
    <EntityPreview header={props.name} className={props.className} actions={retry}>
      <div className={block("container")}>
        {icon && <SpriteIcon id="warning-alt-outline" size="md" inverted className={block("icon")} />}
        <HtmlContent className={block("text")}>{text}</HtmlContent>
      </div>
    </EntityPreview>
  );
}

/** In place of a picture that could not be loaded. */
export const MediaErrorIcon = () => (
  <Layout direction="row" fullWidth fullHeight align="center" justify="center">
    <SpriteIcon id="warning-alt-outline" size="md" color="secondary" />
  </Layout>
);
