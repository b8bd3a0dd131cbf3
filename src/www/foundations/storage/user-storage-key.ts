/** Each signed-in user has page storage of their own. */
export const userStorageKey = (id: string, namespace: string): string => `dalvek/${namespace}/${id}`;
export const userSettingsStorageKey = (id: string): string => userStorageKey(id, "settings");
