/*
 * Draws a key combination as a row of kbd elements, joined by a plus sign except on macOS; the key
 * names double as React keys, so a combination must not repeat one.
 */
import { Fragment } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { Text } from "#www/uikit/design/text/text.tsx";
import { isMacOs } from "#www/uikit/services/hotkeys/host-system.ts";
import "./shortcut.css";

const block = cn("Shortcut");

/** Keys that are pressed together. */
export const Shortcut = ({ keys }: { keys: readonly string[] }) => (
  <Text className={block()} color="secondary">
    {keys.map((key, index) => (
      <Fragment key={key}>
        {index > 0 && !isMacOs && "+"}
        <kbd className={block("Key")}>{key}</kbd>
      </Fragment>
    ))}
  </Text>
);
