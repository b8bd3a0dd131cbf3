/*
 * Reads a fixed table of environment variables once, when the module is first imported, and gives
 * them out with the type their table entry names. A variable that is unset or refused by its
 * validator leaves no entry, and get then answers with the caller's fallback. Later changes made
 * directly to process.env are not noticed.
 */
import { validators } from "#shared/validation/validators.ts";
import type { Validator } from "#shared/validation/value-validator.ts";

interface Variable<T> {
  accepts: Validator;
  decode(text: string): T;
}

const text: Variable<string> = { accepts: validators.is.string, decode: value => value };
const number: Variable<number> = { accepts: validators.is.numberAsString, decode: Number };
/**
 * "1" gives true and "0" gives false; a text such as "true" is refused and counts as unset.
 */
const switched: Variable<boolean> = { accepts: validators.is.values("0", "1"), decode: value => value === "1" };

const variables = {
  MESSENGER_SKIP_LICENSE_AGREEMENT: switched,
  REWRITE_UPDATE_URL: text,
  REWRITE_UPDATE_INTERVAL: number,
  MESSENGER_DISABLE_AUTO_UPDATE: switched,
  DEV_UPDATER: switched,
};
type Name = keyof typeof variables;
/**
 * Ties the fallback of get to the variable: REWRITE_UPDATE_INTERVAL takes a number, DEV_UPDATER a
 * boolean.
 */
type ValueOf<K extends Name> = (typeof variables)[K] extends Variable<infer T> ? T : never;

class EnvStore {
  readonly #values = new Map<string, unknown>();

  constructor(environment: NodeJS.ProcessEnv) {
    for (const [name, variable] of Object.entries(variables)) {
      const value = environment[name];
      if (value !== undefined && variable.accepts.validate(value)) this.#values.set(name, variable.decode(value));
    }
  }

  get<K extends Name>(name: K, fallback: ValueOf<K>): ValueOf<K> {
    return (this.#values.get(name) as ValueOf<K> | undefined) || fallback;
  }

  set(name: Name, value: string): void {
    if (!variables[name].accepts.validate(value)) return;
    this.#values.set(name, value);
    process.env[name] = value;
  }
}

export const envStore = new EnvStore(process.env);
