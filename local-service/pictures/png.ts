/*
 * Paints the polygons of a picture into RGB pixels and packs them as a PNG. For each shape,
 * forEachCovered uses crossings to find how much of a pixel lies inside, and toPng blends the fill
 * in by that share. Shapes are painted in their given order, since later ones have to cover
 * earlier ones.
 */
import { crc32, deflateSync } from "node:zlib";
import type { Picture, Point } from "./picture.ts";

const rowsPerPixel = 4;

/** The picture in pixels, for readers that take no vector drawings. */
export function toPng(picture: Picture, width: number): Buffer {
  const scale = width / picture.width;
  const height = Math.round(picture.height * scale);
  // Starts out black, which remains wherever no shape reaches, as there is no alpha channel.
  // Fractions are kept until the rows are written, so that repeated blending does not add up
  // rounding errors.
  const pixels = new Float32Array(width * height * 3);
  for (const { fill, points } of picture.shapes) {
    const color = [1, 3, 5].map(start => Number.parseInt(fill.slice(start, start + 2), 16));
    forEachCovered(points, scale, width, height, (pixel, share) => {
      for (let part = 0; part < 3; part++) {
        const old = pixels[pixel * 3 + part] ?? 0;
        pixels[pixel * 3 + part] = old + ((color[part] ?? 0) - old) * share;
      }
    });
  }
  const rows = Buffer.alloc(height * (width * 3 + 1));
  for (let y = 0; y < height; y++) {
    const row = pixels.subarray(y * width * 3, (y + 1) * width * 3);
    // Each row begins with a filter byte, left at 0 for no filter. At a width of 2 a row takes 7
    // bytes, so the colours of the second start at 8.
    rows.set(Uint8Array.from(row, Math.round), y * (width * 3 + 1) + 1);
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // 8 bits a channel and colour type 2, plain RGB; the three bytes left at 0 choose the standard
  // compression and filtering and no interlacing.
  header.set([8, 2], 8);
  const signature = Buffer.from("89504e470d0a1a0a", "hex");
  return Buffer.concat([signature, chunk("IHDR", header), chunk("IDAT", deflateSync(rows)), chunk("IEND")]);
}

/** Visits the pixels inside the outline with the share of each that it covers. */
function forEachCovered(
  points: readonly Point[],
  scale: number,
  width: number,
  height: number,
  visit: (pixel: number, share: number) => void,
): void {
  const heights = points.map(([, y]) => y * scale);
  const top = Math.max(0, Math.floor(Math.min(...heights)));
  const bottom = Math.min(height, Math.ceil(Math.max(...heights)));
  const row = new Float32Array(width);
  for (let y = top; y < bottom; y++) {
    row.fill(0);
    for (let part = 0; part < rowsPerPixel; part++) {
      // Samples the middle of four strips, for row 0 at 0.125, 0.375, 0.625 and 0.875, converted
      // back to the picture's own units.
      const edges = crossings(points, (y + (part + 0.5) / rowsPerPixel) / scale);
      // Crossings are taken in pairs: the stretch from the first to the second is inside, the one
      // up to the third outside.
      for (let index = 0; index + 1 < edges.length; index += 2) {
        const from = Math.max(0, (edges[index] ?? 0) * scale);
        const to = Math.min(width, (edges[index + 1] ?? 0) * scale);
        for (let x = Math.floor(from); x < to; x++) {
          // Exact across the row: a stretch from 1.25 to 3 covers 0.75 of pixel 1 and all of pixel
          // 2, which adds 0.1875 and 0.25 for this strip.
          row[x] = (row[x] ?? 0) + (Math.min(x + 1, to) - Math.max(x, from)) / rowsPerPixel;
        }
      }
    }
    for (const [x, share] of row.entries()) if (share > 0) visit(y * width + x, share);
  }
}

/** Where a level line meets the outline, from left to right. */
function crossings(points: readonly Point[], y: number): number[] {
  const found: number[] = [];
  for (const [index, [x1, y1]] of points.entries()) {
    const [x2, y2] = points[(index + 1) % points.length] ?? [x1, y1];
    // Counting only one end as on the line keeps a corner from being found twice and the number of
    // crossings even. Level edges never match, so y2 - y1 is not 0 here.
    if (y1 <= y !== y2 <= y) found.push(x1 + ((y - y1) / (y2 - y1)) * (x2 - x1));
  }
  return found.sort((a, b) => a - b);
}

function chunk(name: string, data = Buffer.alloc(0)): Buffer {
  const body = Buffer.concat([Buffer.from(name), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length, 0);
  frame.set(body, 4);
  // The checksum covers name and data but not the length before them. The 8 extra bytes of the
  // frame are the length and this checksum.
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}
