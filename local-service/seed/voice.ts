/*
 * Makes a playable WAV file and its matching waveform from a seed and a length. A list of random
 * loudness levels comes first and drives both results: the samples follow it, and `packLevels`
 * packs it for display.
 */
import { randomFrom } from "#service/pictures/random.ts";

const rate = 8000;
const levelsPerSecond = 8;

/** Humming with the rhythm of speech: enough to play, seek and see a curve. Eight bits, one channel. */
export function makeVoice(seed: string, seconds: number): { bytes: Buffer; waveform: string } {
  const random = randomFrom(seed);
  // Nine louder levels from 4 to 15, then two at 1, give a pause of a quarter second after each
  // stretch of humming.
  const levels = Array.from({ length: seconds * levelsPerSecond }, (_, index) =>
    index % 11 > 8 ? 1 : Math.round(4 + random() * 11),
  );
  const samples = Buffer.alloc(seconds * rate);
  let phase = 0;
  for (let index = 0; index < samples.length; index++) {
    const place = (index / rate) * levelsPerSecond;
    const level = levels[Math.floor(place)] ?? 0;
    const next = levels[Math.floor(place) + 1] ?? level;
    // Slides from one level to the next to avoid steps: halfway between 4 and 12 it is 8 / 15.
    const loudness = (level + (next - level) * (place % 1)) / 15;
    // Adding up the phase keeps the wave unbroken while its pitch drifts between 105 and 155 Hz.
    phase += (2 * Math.PI * (130 + 25 * Math.sin(place / 3))) / rate;
    const tone = Math.sin(phase) + 0.5 * Math.sin(2 * phase) + 0.3 * Math.sin(5 * phase);
    // Eight-bit samples are unsigned with silence at 128. The tone stays below 1.8, so the swing
    // is at most 72 and fits the byte.
    samples[index] = 128 + Math.round(tone * loudness * 40);
  }
  const header = Buffer.alloc(44);
  header.write("RIFF", 0);
  header.writeUInt32LE(36 + samples.length, 4);
  header.write("WAVEfmt ", 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate, 28);
  header.writeUInt16LE(1, 32);
  header.writeUInt16LE(8, 34);
  header.write("data", 36);
  header.writeUInt32LE(samples.length, 40);
  return { bytes: Buffer.concat([header, samples]), waveform: packLevels(levels) };
}

/** Two levels from 0 to 15 in a byte. */
function packLevels(levels: readonly number[]): string {
  // Levels 15 and 4 become 0xf4; an odd last level is paired with 0.
  const pairs = Array.from({ length: Math.ceil(levels.length / 2) }, (_, index) => {
    return ((levels[index * 2] ?? 0) << 4) | (levels[index * 2 + 1] ?? 0);
  });
  return Buffer.from(pairs).toString("base64");
}
