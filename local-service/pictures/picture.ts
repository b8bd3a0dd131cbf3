/**
 * Describes pictures as filled polygons and makes the outlines for them. Curves are broken into
 * points as soon as they are built, so whatever draws a picture only has to fill polygons. An
 * outline closes from its last point to its first, which is why toSvg ends each path with z.
 */
export type Point = readonly [x: number, y: number];

export interface Shape {
  /** #rrggbb */
  fill: string;
  points: readonly Point[];
}

/** Flat shapes, the last on top. Everything generated is drawn from them, so one picture serves every size and format. */
export interface Picture {
  width: number;
  height: number;
  shapes: readonly Shape[];
}

const steps = 40;

/**
 * Angles are in degrees, from the right and clockwise, as y points down. Both ends are included: 0
 * to 90 gives 41 points, 2.25 degrees apart, from the right edge to the bottom.
 */
export function ellipse(x: number, y: number, rx: number, ry = rx, from = 0, to = 360): Point[] {
  return Array.from({ length: steps + 1 }, (_, index) => {
    const angle = ((from + ((to - from) * index) / steps) * Math.PI) / 180;
    return [x + rx * Math.cos(angle), y + ry * Math.sin(angle)] as const;
  });
}

export const box = (x: number, y: number, width: number, height: number): Point[] => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

/** A closed line that runs softly through the points, written as in "8,104 14,84 34,76". */
export function soft(outline: string): Point[] {
  const points = outline.split(" ").map((pair): Point => {
    const [x = 0, y = 0] = pair.split(",").map(Number);
    return [x, y];
  });
  // Wraps around at both ends, so index -1 is the last point and the curve closes without a
  // corner.
  const at = (index: number) => points[(index + points.length) % points.length] ?? [0, 0];
  const result: Point[] = [];
  for (let index = 0; index < points.length; index++) {
    const [a, b, c, d] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    for (let step = 0; step < 8; step++) {
      const t = step / 8;
      // A Catmull-Rom curve from b to c, with a and d shaping its direction at the ends. Step 0
      // gives exactly b, and c is left to the next round, so each given point is met once.
      const between = (axis: 0 | 1) =>
        0.5 *
        (2 * b[axis] +
          (c[axis] - a[axis]) * t +
          (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t ** 2 +
          (3 * b[axis] - a[axis] - 3 * c[axis] + d[axis]) * t ** 3);
      result.push([between(0), between(1)]);
    }
  }
  return result;
}

export function toSvg({ width, height, shapes }: Picture): string {
  const paths = shapes.map(({ fill, points }) => {
    const line = points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join("L");
    return `<path fill="${fill}" d="M${line}z"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${paths.join("")}</svg>`;
}
