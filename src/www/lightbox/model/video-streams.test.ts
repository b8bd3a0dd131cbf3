/*
 * Checks which stream chooseStream plays and which ratio it reports, the two being taken from
 * different streams where possible.
 */
import { expect, it } from "vitest";
import { chooseStream } from "./video-streams.ts";

/**
 * The address carries the resolution, so the expected url tells which stream was chosen; an
 * adaptive one is given no size.
 */
const stream = (resolution: string, width: number, height: number) => ({
  resolution,
  width,
  height,
  links: { https: `https://files/${resolution}` },
});

it.each([
  ["the adaptive stream", [stream("480p", 854, 480), stream("adaptive", 0, 0)], "adaptive", 854 / 480],
  ["else the first, sized by the widest", [stream("480p", 854, 480), stream("720p", 1280, 720)], "480p", 1280 / 720],
  ["a size of its own where none is told", [stream("adaptive", 0, 0)], "adaptive", 16 / 9],
])("plays %s", (_name, items, resolution, ratio) => {
  expect(chooseStream({ items })).toEqual({ url: `https://files/${resolution}`, ratio });
});

it("has nothing to play without streams", () => {
  expect(chooseStream({ items: [] })).toBeUndefined();
});
