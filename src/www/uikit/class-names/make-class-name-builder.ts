/*
 * Makes class name functions from a preset of separators. The returned function sorts out its
 * loosely typed arguments first, telling modifiers from mixes, and then hands entity, modifiers
 * and mix to build. Joining is left to joinClassNames, which also removes repeated names.
 */
import { type ClassPart, joinClassNames, ownText } from "./join-class-names.ts";

export interface NamingPreset {
  /** Prefix of every block. */
  n?: string;
  /** Between block and element. */
  e: string;
  /** Between an entity and a modifier. */
  m?: string;
  /** Between a modifier and its value; as `m` when absent. */
  v?: string;
}

export type DesignModifiers = Readonly<Record<string, unknown>>;

export interface EntityNames {
  (modifiers?: DesignModifiers | null, mix?: ClassPart): string;
  (element: string, mix: string | readonly unknown[]): string;
  (element: string, modifiers?: DesignModifiers | null, mix?: ClassPart): string;
}

/**
 * A boxed class text counts as a mix, because ownText finds the string behind it; a plain record
 * doesn't.
 */
const isMix = (value: unknown) => Array.isArray(value) || ownText(value) !== undefined;

function checkModifiers(label: string, value: unknown): DesignModifiers | null | undefined {
  if (value === null || value === undefined) return value;
  if (typeof value === "object" && !isMix(value)) return value as DesignModifiers;
  throw new TypeError(`cn(): ${label} must be a record`);
}

/**
 * `v` falls back to `m`: with "_" for both, size "md" on "Pav-Tag" gives "Pav-Tag_size_md".
 */
export function makeClassNameBuilder({ n = "", e, m = "", v = m }: NamingPreset) {
  const build = (entity: string, modifiers: DesignModifiers | null | undefined, mix: ClassPart): string => {
    const names = [entity];
    for (const [name, value] of Object.entries(modifiers ?? {})) {
      // True adds the bare modifier and a list one name per item: tone ["a", "b"] gives "_tone_a"
      // and "_tone_b". Other falsy values, 0 and "" among them, add nothing.
      if (value === true) names.push(entity + m + name);
      else if (Array.isArray(value)) names.push(...value.map(item => entity + m + name + v + String(item)));
      else if (value) names.push(entity + m + name + v + String(value));
    }
    return joinClassNames(names, mix);
  };

  return (block: string): EntityNames =>
    (first?: unknown, second?: unknown, third?: unknown): string => {
      // Null counts as not given, so passing it as the third argument doesn't throw.
      const hasThird = third !== null && third !== undefined;
      const base = n + block;
      if (typeof first !== "string") {
        const modifiers = checkModifiers("block modifiers", first);
        if (hasThird) throw new TypeError("cn(): block form accepts at most two arguments (modifiers, mix)");
        return build(base, modifiers, second);
      }
      // An empty element name stands for the block itself, which leaves room for modifiers and a
      // mix in the element form.
      const entity = first ? base + e + first : base;
      // This test has to come before checkModifiers, which throws a TypeError for strings, lists
      // and boxed texts.
      if (isMix(second)) {
        if (hasThird) {
          throw new TypeError(
            "cn(): if the second argument is mix (string, array, or object with string valueOf), a third argument is not allowed",
          );
        }
        return build(entity, undefined, second);
      }
      return build(entity, checkModifiers("element modifiers", second), third);
    };
}

/** Names of the design system's components. */
export const cn = makeClassNameBuilder({ n: "Pav-", e: "-", m: "_" });
