/*
 * Builds the message contents that the chat scripts use. Helpers with a file pass through keep,
 * which stores the bytes in seededFiles and returns the description that goes into the message, so
 * both carry the same id. Poll and sticker leave the map alone.
 */
import { uuidOf } from "#service/model/ids.ts";
import { toSvg } from "#service/pictures/picture.ts";
import { type SceneName, scenes } from "#service/pictures/scenes.ts";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import type { WireFileInfo, WireImage } from "#shared/protocol/wire-content.ts";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import { makeVoice } from "./voice.ts";

interface SeededFile {
  name: string;
  type: string;
  bytes: Buffer;
}

/** Every file that the scripts mention, by its id. */
export const seededFiles = new Map<string, SeededFile>();

/**
 * The id depends on the name only, extension included: a second file of the same name replaces the
 * bytes of the first, and earlier messages then point to the new ones. Size counts bytes, not
 * characters.
 */
function keep(name: string, type: string, bytes: Buffer): WireFileInfo {
  const id = `file/${uuidOf(`file ${name}`)}`;
  seededFiles.set(id, { name, type, bytes });
  return { Id: id, Name: name, Size: bytes.length, Source: FileSource.STOVRA };
}

/**
 * The scene gives the drawing and its size, the name gives the file. The scene "oak" under two
 * names is therefore two files.
 */
function imageOf(scene: SceneName, name: string): WireImage {
  const picture = scenes[scene];
  const file = keep(`${name}.svg`, "image/svg+xml", Buffer.from(toSvg(picture)));
  return { FileInfo: file, Width: picture.width, Height: picture.height, Animated: false };
}

export const photo = (scene: SceneName, name: string): WirePlainMessage => ({ Image: imageOf(scene, name) });

export const gallery = (text: string, ...items: readonly (readonly [SceneName, string])[]): WirePlainMessage => ({
  Gallery: { Items: items.map(([scene, name]) => ({ Image: imageOf(scene, name) })), Text: text },
});

export const document = (name: string, type: string, text: string): WirePlainMessage => ({
  MiscFile: { FileInfo: keep(name, type, Buffer.from(text)) },
});

export const video = (name: string, base64: string): WirePlainMessage => ({
  MiscFile: { FileInfo: keep(`${name}.webm`, "video/webm", Buffer.from(base64, "base64")) },
});

export const poll = (title: string, answers: string[], maxChoices = 1, anonymous = false): WirePlainMessage => ({
  Poll: { Title: title, Answers: answers, MaxChoices: maxChoices, IsAnonymous: anonymous },
});

/**
 * Takes seconds but writes milliseconds, so 6 becomes a Duration of 6000. The text is given, not
 * recognized from the sound.
 */
export function voice(name: string, seconds: number, text: string): WirePlainMessage {
  const { bytes, waveform } = makeVoice(name, seconds);
  const file = keep(`${name}.wav`, "audio/wav", bytes);
  return {
    Voice: { FileInfo: file, Duration: seconds * 1000, Text: text, WasRecognized: true, Waveform: waveform },
  };
}

export const sticker = (name: string): WirePlainMessage => ({
  Sticker: { Id: `sticker/bench/${name}`, SetId: "bench" },
});
