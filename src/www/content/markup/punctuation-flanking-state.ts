import MarkdownIt from "markdown-it";

const { isMdAsciiPunct, isPunctChar } = new MarkdownIt().utils;
const isPunctuation = (character: string) =>
  character !== "" && (isMdAsciiPunct(character.charCodeAt(0)) || isPunctChar(character));

/** Markers may also open before a punctuation mark and close after one: "say**(this)**" is bold. */
export class PunctuationFlankingState extends MarkdownIt.StateInline {
  override scanDelims(start: number, canSplitWord: boolean) {
    const scanned = super.scanDelims(start, canSplitWord);
    const next = start + scanned.length < this.posMax ? this.src.charAt(start + scanned.length) : "";
    return {
      ...scanned,
      can_open: scanned.can_open || isPunctuation(next),
      can_close: scanned.can_close || isPunctuation(this.src.charAt(start - 1)),
    };
  }
}
