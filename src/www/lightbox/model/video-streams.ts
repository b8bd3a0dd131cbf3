import type { VideoStreams } from "#www/transport/registry/content-methods.ts";

type Stream = VideoStreams["items"][number];
const usualRatio = 16 / 9;
const isAdaptive = ({ resolution }: Stream) => resolution === "adaptive";

/** The one that adapts to the connection plays best, but only the others tell the size of the picture. */
export function chooseStream({ items }: VideoStreams): { url: string; ratio: number } | undefined {
  const stream = items.find(isAdaptive) ?? items[0];
  const largest = items
    .filter(item => !isAdaptive(item))
    .reduce<Stream | undefined>((best, item) => (best && best.width > item.width ? best : item), undefined);
  return stream && { url: stream.links.https, ratio: largest ? largest.width / largest.height : usualRatio };
}
