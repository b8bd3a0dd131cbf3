export interface Validator {
  validate(value: unknown): boolean;
}

type Predicate = (value: unknown) => boolean;

const isText = (value: unknown): value is string => typeof value === "string";
const isLanguageCode = (value: unknown) => isText(value) && /^[a-z]{2}$/.test(value);
const isNumberText = (value: unknown) => isText(value) && value.trim() !== "" && Number.isFinite(Number(value));

/** A union of accepted kinds: each member that is chained on adds one. */
export class ValueValidator implements Validator {
  isOptional = false;
  isUndefinable = false;
  readonly #accepted: Predicate[] = [];

  get string(): this {
    return this.#accept(isText);
  }

  get notEmptyString(): this {
    return this.#accept(value => isText(value) && value !== "");
  }

  get ISO6391Lang(): this {
    return this.#accept(isLanguageCode);
  }

  get ISO6391LangArray(): this {
    return this.#accept(value => isText(value) && value.split(",").every(isLanguageCode));
  }

  get object(): this {
    return this.#accept(value => typeof value === "object" && value !== null);
  }

  get nullable(): this {
    return this.#accept(value => value === null);
  }

  get number(): this {
    return this.#accept(value => typeof value === "number" && !Number.isNaN(value));
  }

  get numberAsString(): this {
    return this.#accept(isNumberText);
  }

  get boolean(): this {
    return this.#accept(value => typeof value === "boolean");
  }

  get any(): this {
    this.isUndefinable = true;
    return this.#accept(() => true);
  }

  get optional(): this {
    this.isOptional = true;
    return this;
  }

  get undefinable(): this {
    this.isUndefinable = true;
    return this;
  }

  shape(validator: Validator): this {
    return this.#accept(value => validator.validate(value));
  }

  values(...values: readonly unknown[]): this {
    return this.#accept(value => values.includes(value));
  }

  enum(...values: readonly unknown[]): this {
    return this.values(...values);
  }

  arrayOf(isElement: Predicate): this {
    return this.#accept(value => Array.isArray(value) && value.every(element => isElement(element)));
  }

  arrayOfShapes(validator: Validator): this {
    return this.arrayOf(element => validator.validate(element));
  }

  instanceof(type: abstract new (...args: never[]) => unknown): this {
    return this.#accept(value => value instanceof type);
  }

  validate(value: unknown): boolean {
    if (value === undefined) return this.isOptional || this.isUndefinable;
    return this.#accepted.some(accepts => accepts(value));
  }

  #accept(predicate: Predicate): this {
    this.#accepted.push(predicate);
    return this;
  }
}
