/*
 * Lays out marker labels in one or two rows and gives those with a tooltip text a hover trigger.
 * The list does not open the popup itself: it passes the element and the text to its caller.
 * MarkerLabel can also be used alone, without any tooltip.
 */
import type { MarkerView } from "#www/chats/model/markers.ts";
import { appBlock, uiBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { HoverOpenPopup } from "#www/uikit/kit/popup/hover-open-popup.tsx";
import "./markers-list.css";

const block = appBlock("markers-list");
const labelBlock = uiBlock("label");
const markersForExtraLine = 3;

/**
 * iconName must be an existing sprite id, because the cast skips the compiler's check.
 */
export const MarkerLabel = ({
  text,
  design,
  iconName,
  truncate,
  testTag,
}: Omit<MarkerView, "type" | "tooltipText">) => (
  <span className={labelBlock({ design, "has-icon": Boolean(iconName), truncate })} data-test-tag={testTag}>
    {iconName && <SpriteIcon id={iconName as IconId} size="xs" />}
    <span className={labelBlock("text")}>{text}</span>
  </span>
);

interface MarkersListProps {
  markers: readonly MarkerView[];
  onOpenMarkerInfo: (element: Element, tooltipText: string) => void;
  withMarginTop?: boolean | undefined;
}

/** Badges beside or under a name; three and more stand in two rows. */
export function MarkersList({ markers, onOpenMarkerInfo, withMarginTop }: MarkersListProps) {
  // Returning early spares an empty wrapper with its margin.
  if (markers.length === 0) return null;
  // Two markers stay in one row. From three on, the first two fill the upper row and all the rest
  // go below: five are split into 2 and 3.
  const rows = markers.length < markersForExtraLine ? [markers] : [markers.slice(0, 2), markers.slice(2)];
  // Marker types serve as keys, and a row takes the key of its first marker, so types must not
  // repeat within one list.
  return (
    <div className={block({ "with-margin-top": withMarginTop })}>
      {rows.map(row => (
        <div key={row[0]?.type} className={block("row")}>
          {row.map(({ tooltipText, type, ...marker }) =>
            tooltipText ? (
              <HoverOpenPopup key={type} onOpenPopup={element => onOpenMarkerInfo(element, tooltipText)}>
                <span>
                  <MarkerLabel {...marker} />
                </span>
              </HoverOpenPopup>
            ) : (
              <MarkerLabel key={type} {...marker} />
            ),
          )}
        </div>
      ))}
    </div>
  );
}
