/*
 * Finds the element in the list behind the lightbox that belongs to the current item and can be
 * seen there now.
 */
import { thumbnailAttribute } from "#www/chats/model/media-items.ts";
import type { LightboxState } from "#www/state/slices/lightbox.ts";

const isInSight = (element: Element, list: Element): boolean => {
  const [own, shown] = [element.getBoundingClientRect(), list.getBoundingClientRect()];
  // A hidden element has no height; one that just touches the list's edge is out of sight.
  return own.height > 0 && own.bottom > shown.top && own.top < shown.bottom;
};

/** The small picture of what is shown large, where the list behind shows it. */
export function findThumbnail({ gallery, index, galleryTarget }: LightboxState): Element | undefined {
  const id = gallery[index]?.media.file_info.id;
  if (!id || !galleryTarget) return undefined;
  // Escaped, as a quote in the id would break the selector.
  const thumbnails = galleryTarget.querySelectorAll(`[${thumbnailAttribute}="${CSS.escape(id)}"]`);
  return [...thumbnails].find(thumbnail => isInSight(thumbnail, galleryTarget));
}
