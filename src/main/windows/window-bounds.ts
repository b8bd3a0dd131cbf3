export interface Bounds {
  x: number;
  y: number;
  width: number;
  height: number;
}

const minimum = { width: 480, height: 480 };
const usual = { width: 1200, height: 800 };

const isNumber = (value: unknown): value is number => typeof value === "number" && Number.isFinite(value);

/** The saved size and place, as far as they fit the screens of today. */
export function fitBounds(saved: unknown, workAreas: Bounds[]): Partial<Bounds> & { width: number; height: number } {
  const bounds = (typeof saved === "object" && saved !== null ? saved : {}) as Partial<Bounds>;
  const widest = Math.max(...workAreas.map(area => area.width), minimum.width);
  const highest = Math.max(...workAreas.map(area => area.height), minimum.height);
  const size = {
    width: Math.min(Math.max(isNumber(bounds.width) ? bounds.width : usual.width, minimum.width), widest),
    height: Math.min(Math.max(isNumber(bounds.height) ? bounds.height : usual.height, minimum.height), highest),
  };
  const { x, y } = bounds;
  if (!isNumber(x) || !isNumber(y)) return size;
  // The title bar must be reachable, else the window cannot be moved back.
  const grip = { x: x + size.width / 2, y: y + 16 };
  const isReachable = workAreas.some(
    area => grip.x >= area.x && grip.x < area.x + area.width && grip.y >= area.y && grip.y < area.y + area.height,
  );
  return isReachable ? { ...size, x, y } : size;
}
