import type { StateBlock, StateCore } from "markdown-it";

export type BlockRule = (state: StateBlock, startLine: number, endLine: number, silent: boolean) => boolean;

const fence = "```";
const fencedCode = /```(?:([\w+#.-]+)\n)?([\s\S]+?)```/g;

/** Gives code that was fenced inside a line the lines of its own that a block needs. */
export function normalizeCodeFences(state: StateCore): void {
  const { src } = state;
  if (!src.includes(fence)) return;
  state.src = src.replace(fencedCode, (match, language: string | undefined, code: string, start: number) => {
    const before = start > 0 && src[start - 1] !== "\n" ? "\n" : "";
    const end = start + match.length;
    const after = end < src.length && src[end] !== "\n" ? "\n" : "";
    // Code that begins on the line of the fence would be read as its language, and be lost.
    const lineBreak = language || !code.startsWith("\n") ? "\n" : "";
    const lastBreak = code.endsWith("\n") ? "" : "\n";
    return `${before}${fence}${language ?? ""}${lineBreak}${code}${lastBreak}${fence}${after}`;
  });
}

const lineAt = ({ src, bMarks, eMarks }: StateBlock, line: number) => src.slice(bMarks[line], eMarks[line]);

/** A code block is closed: three backticks alone are text. */
export const codeFenceRule: BlockRule = (state, startLine, endLine, silent) => {
  const opening = lineAt(state, startLine);
  if (!opening.startsWith(fence) || opening.includes("`", fence.length)) return false;
  let last = startLine + 1;
  while (last < endLine && lineAt(state, last).trimEnd() !== fence) last += 1;
  if (last >= endLine) return false;
  if (silent) return true;
  const token = state.push("fence", "code", 0);
  token.info = opening.slice(fence.length).trim();
  token.content = state.getLines(startLine + 1, last, 0, true);
  token.markup = fence;
  token.map = [startLine, last + 1];
  state.line = last + 1;
  return true;
};

function pushParagraph(state: StateBlock, content: string, map: [number, number]): void {
  state.push("paragraph_open", "p", 1).map = map;
  const inline = state.push("inline", "", 0);
  inline.content = content;
  inline.map = map;
  inline.children = [];
  state.push("paragraph_close", "p", -1);
}

/** Keeps the blank lines before the current line, where no paragraph has taken them in. */
export const emptyLinesRule: BlockRule = (state, startLine, _endLine, silent) => {
  if (silent || state.level > 0 || state.tokens.at(-1)?.type === "paragraph_close") return false;
  let first = startLine;
  while (first > 0 && state.isEmpty(first - 1)) first -= 1;
  for (let line = first; line < startLine; line++) pushParagraph(state, "", [line, line + 1]);
  return false;
};

const codeIndentColumns = 4;

/** A message is one paragraph, blank lines included, until a block of another kind begins. */
export const messageParagraphRule: BlockRule = (state, startLine, endLine) => {
  const terminators = state.md.block.ruler.getRules("paragraph");
  const oldParentType = state.parentType;
  state.parentType = "paragraph";
  const isInterrupted = (line: number) => {
    const indent = state.sCount[line] ?? 0;
    if (indent - state.blkIndent >= codeIndentColumns || indent < 0) return false;
    return terminators.some(rule => rule(state, line, endLine, true));
  };
  let line = startLine + 1;
  while (line < endLine && (state.level === 0 || !state.isEmpty(line)) && !isInterrupted(line)) line += 1;
  state.parentType = oldParentType;
  state.line = line;
  pushParagraph(state, state.getLines(startLine, line, state.blkIndent, false), [startLine, line]);
  return true;
};
