/*
 * Checks the arithmetic of zooming and moving with plain numbers, without a page. Offsets are
 * measured from the middle of the window.
 */
import { describe, expect, it } from "vitest";
import { moveBy, noZoom, type Room, turnWheel, zoomBy } from "./zoom.ts";

/**
 * At scale 1 the picture fits with room to spare; at 2 it is 1600 by 800 and may move 300 sideways
 * and 100 up or down.
 */
const room: Room = { picture: { width: 800, height: 400 }, view: { width: 1000, height: 600 } };
const middle = { x: 0, y: 0 };

describe("zoom", () => {
  it("stays between the whole picture and three times its size", () => {
    expect(zoomBy(noZoom, -0.15, middle, room)).toBe(noZoom);
    const largest = zoomBy(noZoom, 5, middle, room);
    expect(largest.scale).toBe(3);
    expect(zoomBy(largest, 0.15, middle, room)).toBe(largest);
    // Steps of 0.15 would leave a remainder in floating point; the rounding to two digits must
    // bring the way back to exactly 1.
    const there = [0.15, 0.15, 0.15].reduce((zoom, step) => zoomBy(zoom, step, middle, room), noZoom);
    expect([-0.15, -0.15, -0.15].reduce((zoom, step) => zoomBy(zoom, step, middle, room), there)).toEqual(noZoom);
  });

  it("keeps what lies under the pointer in its place", () => {
    // 300 + (0 - 300) * 2 is -300, just within the limit.
    expect(zoomBy(noZoom, 1, { x: 300, y: 100 }, room)).toEqual({ scale: 2, x: -300, y: -100 });
  });

  it("never drags an edge into the window, nor moves what fits in", () => {
    expect(moveBy(noZoom, { x: 50, y: 50 }, room)).toEqual(noZoom);
    expect(moveBy({ scale: 2, x: 0, y: 0 }, { x: 900, y: -900 }, room)).toEqual({ scale: 2, x: 300, y: -100 });
  });

  // Without ctrlKey, 60 being -3 times -20 marks the touchpad, while 120 is not -3 times -100.
  it.each([
    ["a wheel", { ctrlKey: false, deltaY: -100, wheelDeltaX: 0, wheelDeltaY: 120 }, { scale: 2.15, x: 0, y: 0 }],
    ["a pinch", { ctrlKey: true, deltaY: 4, wheelDeltaX: 0, wheelDeltaY: -12 }, { scale: 1.9, x: 0, y: 0 }],
    ["a touchpad", { ctrlKey: false, deltaY: -20, wheelDeltaX: 40, wheelDeltaY: 60 }, { scale: 2, x: 20, y: 30 }],
  ])("follows %s", (_name, turn, expected) => {
    expect(turnWheel({ scale: 2, x: 0, y: 0 }, turn, middle, room)).toEqual(expected);
  });
});
