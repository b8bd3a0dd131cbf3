interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** How a picture is shown: x and y lead from the middle of the window to the middle of the picture. */
export interface Zoom extends Point {
  readonly scale: number;
}

export interface Room {
  /** The picture as it stands without zoom. */
  readonly picture: Size;
  readonly view: Size;
}

export const noZoom: Zoom = { scale: 1, x: 0, y: 0 };
const maxScale = 3;
const pinchStep = 0.1;
const wheelStep = 0.15;

/** What is larger than the window fills it, what is smaller stays in the middle. */
function keepInside({ scale, x, y }: Zoom, { picture, view }: Room): Zoom {
  const clamp = (offset: number, side: keyof Size) => {
    const slack = Math.max(0, (picture[side] * scale - view[side]) / 2);
    return Math.min(slack, Math.max(-slack, offset));
  };
  return { scale, x: clamp(x, "width"), y: clamp(y, "height") };
}

export const moveBy = (zoom: Zoom, { x, y }: Point, room: Room): Zoom =>
  keepInside({ scale: zoom.scale, x: zoom.x + x, y: zoom.y + y }, room);

/** What lies under the pointer stays there. */
export function zoomBy(zoom: Zoom, step: number, pointer: Point, room: Room): Zoom {
  const scale = Math.min(maxScale, Math.max(1, Number((zoom.scale + step).toFixed(2))));
  if (scale === zoom.scale) return zoom;
  const ratio = scale / zoom.scale;
  const follow = (offset: number, target: number) => target + (offset - target) * ratio;
  return keepInside({ scale, x: follow(zoom.x, pointer.x), y: follow(zoom.y, pointer.y) }, room);
}

/** The older fields tell a touchpad from a wheel; the newer ones do not. */
export interface WheelTurn {
  readonly ctrlKey: boolean;
  readonly deltaY: number;
  readonly wheelDeltaX: number;
  readonly wheelDeltaY: number;
}

/** A wheel and two spread fingers zoom, two fingers that go along move the picture. */
export function turnWheel(zoom: Zoom, turn: WheelTurn, pointer: Point, room: Room): Zoom {
  const { ctrlKey, deltaY, wheelDeltaX, wheelDeltaY } = turn;
  if (!ctrlKey && wheelDeltaY === -3 * deltaY) return moveBy(zoom, { x: wheelDeltaX / 2, y: wheelDeltaY / 2 }, room);
  return zoomBy(zoom, Math.sign(wheelDeltaY) * (ctrlKey ? pinchStep : wheelStep), pointer, room);
}
