export type ConfigValue = string | number | boolean | object | null | undefined;
export type ConfigRecord = Readonly<Record<string, ConfigValue>>;

/** Fill placeholders that name no key of the record. */
export interface HostVariables {
  tld: string;
  tamrixDomain: string;
}

type CallParams = Readonly<Record<string, string | number | boolean | null | undefined>>;

const placeholder = /\{(\w+)\}/g;

/**
 * A flat record of settings whose texts may name each other as `{key}`. Placeholders that name nothing stay and are
 * filled by `get`; its parameters are inserted as they are, so callers encode what must be encoded.
 */
export class Config<Settings extends object = ConfigRecord> {
  readonly builtConfig: Settings;

  constructor(record: Settings, hostVariables?: HostVariables) {
    const raw = new Map<string, ConfigValue>(Object.entries(record));
    const variables = new Map<string, string>(Object.entries(hostVariables ?? {}));
    const built: Record<string, ConfigValue> = {};

    const resolve = (key: string, path: readonly string[]): ConfigValue => {
      if (built[key]) return built[key];
      const template = raw.get(key);
      if (typeof template !== "string") return template;
      if (path.includes(key)) {
        built[key] = template;
        return template;
      }
      const nextPath = [...path, key];
      built[key] = template.replace(placeholder, (text, name: string) =>
        raw.has(name) ? String(resolve(name, nextPath)) : variables.get(name) || text,
      );
      return built[key];
    };

    for (const key of raw.keys()) built[key] = resolve(key, []);
    this.builtConfig = built as Settings;
  }

  /** A key that is present with null counts. */
  has(key: string): boolean {
    return (this.builtConfig as ConfigRecord)[key] !== undefined;
  }

  get<Key extends keyof Settings>(key: Key, params?: CallParams): Settings[Key] {
    const value = this.builtConfig[key];
    if (typeof value !== "string" || !params) return value;
    return value.replace(placeholder, (text, name: string) => String(params[name] || text)) as Settings[Key];
  }
}
