/*
 * Builds class names of the form block__element_modifier_value for two namespaces. A block is a
 * function that also has mix and toString; its calls go through withModifiers and end in
 * toClassText, which returns the same object for the same text.
 */
import { type ClassMixin, type ClassText, toClassText } from "./class-text.ts";

export type Modifiers = Readonly<Record<string, string | number | boolean | null | undefined>>;

export interface Block {
  (modifiers?: Modifiers): ClassText;
  (element: string, modifiers?: Modifiers): ClassText;
  mix(...others: ClassMixin[]): ClassText;
  toString(): string;
}

function withModifiers(entity: string, modifiers: Modifiers | undefined): ClassText {
  let text = entity;
  // A loop over undefined runs zero times, so modifiers need no check. Zero counts as a value: {
  // level: 0 } adds "_level_0", while false, null, undefined and "" add nothing.
  for (const name in modifiers) {
    const value = modifiers[name];
    if (value === true) text += ` ${entity}_${name}`;
    else if (value || value === 0) text += ` ${entity}_${name}_${value}`;
  }
  return toClassText(text);
}

const blockFactory = (namespace: string) => (name: string) => {
  const block = namespace + name;
  const build = (first?: string | Modifiers, second?: Modifiers): ClassText =>
    typeof first === "string" ? withModifiers(`${block}__${first}`, second) : withModifiers(block, first);
  // The own toString replaces the function's source text, so a block can stand in a template
  // string or be passed to another block's mix.
  return Object.assign(build, {
    mix: (...others: ClassMixin[]) => toClassText(block).mix(...others),
    toString: () => block,
  }) as Block;
};

/** Blocks of the component kit. */
export const uiBlock = blockFactory("ui-");

/** Blocks of the screens. */
export const appBlock = blockFactory("vesk-");
