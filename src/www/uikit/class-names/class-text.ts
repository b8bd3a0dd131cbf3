export type ClassMixin = string | { toString(): string } | false | null | undefined;

/** A class text that can be extended; it goes wherever a plain class text is expected. */
export type ClassText = string & { mix(...others: ClassMixin[]): ClassText };

class BoxedClassText extends String {
  mix(...others: ClassMixin[]): ClassText {
    let text = this.toString();
    for (const other of others) {
      const more = other ? other.toString() : "";
      if (more) text += ` ${more}`;
    }
    return toClassText(text);
  }
}

// One object for one text: views compare properties by identity to skip renders.
const known = new Map<string, ClassText>();

export function toClassText(text: string): ClassText {
  let value = known.get(text);
  if (!value) {
    value = new BoxedClassText(text) as unknown as ClassText;
    known.set(text, value);
  }
  return value;
}
