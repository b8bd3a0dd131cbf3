/**
 * Hashes a text to an unsigned 32-bit number: whole groups of four bytes are mixed in first, then
 * the one to three left over, and the last shifts spread the bits.
 */
const multiplier = 0x5bd1e995;
const encoder = new TextEncoder();

/** 32 bits over the text's UTF-8 bytes; stored colours and ids depend on the exact value. */
export function murmurHash2(text: string, seed = 0): number {
  const bytes = encoder.encode(text);
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  const tail = bytes.length & 3;
  const end = bytes.length - tail;
  let hash = seed ^ bytes.length;
  for (let offset = 0; offset < end; offset += 4) {
    // Little-endian by request, so the machine's own byte order cannot change the hash.
    const scrambled = Math.imul(view.getUint32(offset, true), multiplier);
    hash = Math.imul(hash, multiplier) ^ Math.imul(scrambled ^ (scrambled >>> 24), multiplier);
  }
  for (let index = tail - 1; index >= 0; index--) hash ^= view.getUint8(end + index) << (8 * index);
  if (tail > 0) hash = Math.imul(hash, multiplier);
  hash = Math.imul(hash ^ (hash >>> 13), multiplier);
  // Bit operations give signed numbers; >>> 0 brings them to 0 and above.
  return (hash ^ (hash >>> 15)) >>> 0;
}
