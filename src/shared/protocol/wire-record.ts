/** The backend leaves out what is empty or unknown, so every field of a wire record may be missing. */
export type WireRecord<Fields> = { [Name in keyof Fields]?: Fields[Name] | undefined };
