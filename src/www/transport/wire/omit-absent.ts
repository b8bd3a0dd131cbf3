/** Records are merged field by field: a field that is there without a value would wipe a known one. */
export function omitAbsent<Fields extends object>(
  record: { [Name in keyof Fields]: Fields[Name] | undefined },
): Fields {
  const present: Partial<typeof record> = {};
  for (const name in record) if (record[name] !== undefined) present[name] = record[name];
  return present as Fields;
}
