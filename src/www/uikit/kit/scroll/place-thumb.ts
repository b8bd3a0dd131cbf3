const minHeight = 24;

interface ScrollSizes {
  scrollHeight: number;
  clientHeight: number;
  scrollTop: number;
  trackHeight: number;
}

/** Height and offset of the thumb, or nothing when the content fits. It shrinks at either end when overscrolled. */
export function placeThumb({ scrollHeight, clientHeight, scrollTop, trackHeight }: ScrollSizes) {
  const ratio = clientHeight / scrollHeight;
  if (ratio >= 0.99) return undefined;
  const height = Math.max(trackHeight * ratio, minHeight);
  const offset = (scrollTop * (trackHeight - height)) / (scrollHeight - clientHeight);
  if (offset < 0) return { height: Math.max(height + offset, minHeight), offset: 0 };
  if (offset > trackHeight - height) {
    const squeezed = Math.max(trackHeight - offset, minHeight);
    return { height: squeezed, offset: trackHeight - squeezed };
  }
  return { height, offset };
}
