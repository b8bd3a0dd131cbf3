/*
 * Turns raw markers into views for MarkersList and opens a tooltip popup through the store,
 * anchored to the element the list reports.
 */
import { useMemo } from "react";
import { type Marker, resolveMarkers } from "#www/chats/model/markers.ts";
import { openTooltipPopup } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { MarkersList } from "./markers-list.tsx";

interface EntityMarkersProps {
  markers: readonly Marker[];
  withMarginTop?: boolean;
}

export function EntityMarkers({ markers, withMarginTop }: EntityMarkersProps) {
  const dispatch = useAppDispatch();
  // Resolved again only for a new array, so a caller that builds the array on each render gains
  // nothing from the memo.
  const views = useMemo(() => resolveMarkers(markers), [markers]);
  return (
    <MarkersList
      markers={views}
      withMarginTop={withMarginTop}
      onOpenMarkerInfo={(element, text) => dispatch(openTooltipPopup({ text }, element))}
    />
  );
}
