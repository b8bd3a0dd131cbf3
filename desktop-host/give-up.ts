/** What a person can do about it, in one sentence; a stack trace would help nobody. */
export function giveUp(sentence: string): never {
  console.error(sentence);
  process.exit(1);
}
