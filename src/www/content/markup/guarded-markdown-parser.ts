/*
 * Extends markdown-it so that an exception costs no more than the step it came from. While the
 * parser is configured, the rules of its three chains are wrapped one by one. Behind them stand
 * wider nets: a failed parse is tried again as inline text, failed inline parsing gives one text
 * token, and failed rendering gives the escaped source. Errors go to onError on the way.
 */
import MarkdownItClass, { type Env, type MarkdownIt, type Ruler, type Token } from "markdown-it";
import { LoggableError } from "#shared/errors/loggable-error.ts";

/** A rule or a step that throws counts as one that did not match: a message is always shown. */
export class GuardedMarkdownParser extends MarkdownItClass {
  onError: ((error: LoggableError) => void) | undefined;

  override configure(preset: Parameters<MarkdownIt["configure"]>[0]): this {
    super.configure(preset);
    wrapRulerRules(this, this.core.ruler, "core");
    wrapRulerRules(this, this.block.ruler, "block");
    wrapRulerRules(this, this.inline.ruler, "inline");
    return this;
  }

  override parse(text: string, env: Env): Token[] {
    const parse = () => super.parse(text, env);
    return guard(this, "parse", parse, () => this.parseInline(text, env));
  }

  override parseInline(text: string, env: Env): Token[] {
    const parse = () => super.parseInline(text, env);
    return guard(this, "parseInline", parse, () => {
      // This token stands at the top level, where a normal inline parse gives an "inline" token
      // with children.
      const token = new MarkdownItClass.Token("text", "", 0);
      token.content = text;
      token.children = [];
      return [token];
    });
  }

  override render(text: string, env?: Env): string {
    const render = () => super.render(text, env);
    return guard(this, "render", render, () => this.utils.escapeHtml(text));
  }
}

function report({ onError }: GuardedMarkdownParser, error: unknown, step: string): void {
  const { message, stack } = error instanceof Error ? error : new Error(String(error));
  onError?.(new LoggableError(message, { sourceMethod: `GuardedMarkdownParser:${step}` }, stack));
}

function guard<T>(parser: GuardedMarkdownParser, step: string, run: () => T, fallback: () => T): T {
  try {
    return run();
  } catch (error) {
    report(parser, error, step);
    // Runs outside the try, so a fallback has to be simpler than the step it replaces or have a
    // guard of its own.
    return fallback();
  }
}

/** Not a method: the parser's own constructor configures it before this class has any. */
function wrapRulerRules<Args extends unknown[], Result>(
  parser: GuardedMarkdownParser,
  ruler: Ruler<Args, Result>,
  chainName: string,
): void {
  type Rule = (...args: Args) => Result;
  // Bound before getRules is replaced below; looked up later, it would call itself.
  const getRules = ruler.getRules.bind(ruler);
  // Keyed by the array that the ruler hands out. The ruler builds new arrays when its rules
  // change, so rules added later get wrapped too.
  const guarded = new WeakMap<Rule[], Rule[]>();
  const guardRule = (rule: Rule): Rule => {
    // Called for nearly every character: no closure, no more than a try.
    return (...args) => {
      try {
        return rule(...args);
      } catch (error) {
        report(parser, error, `${chainName}:ruler:${rule.name}`);
        // For block and inline rules false means no match, and the next rule is tried. The core
        // chain ignores what its rules return.
        return false as Result;
      }
    };
  };
  ruler.getRules = name => {
    const rules = getRules(name);
    const known = guarded.get(rules) ?? rules.map(guardRule);
    guarded.set(rules, known);
    return known;
  };
}
