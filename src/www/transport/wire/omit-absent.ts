type Loose<Fields> = { [Name in keyof Fields]: Fields[Name] | undefined };

/**
 * Adds the fields that have a value. Field by field on purpose: spreading records of this size into one another makes
 * the engine give up their shape, which costs a hundred times as much.
 */
export function addPresent<Target extends object>(target: Target, fields: Partial<Loose<Target>>): Target {
  for (const name in fields) {
    const value = fields[name];
    if (value !== undefined) target[name] = value as Target[typeof name];
  }
  return target;
}

/** Records are merged field by field: a field that is there without a value would wipe a known one. */
export const omitAbsent = <Fields extends object>(record: Loose<Fields>): Fields =>
  addPresent({} as Fields, record as Partial<Loose<Fields>>);
