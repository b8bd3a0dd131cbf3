import { i18n } from "#shared/i18n/i18n.ts";

/** These pages may come before any catalogue; the words then stand in for the keys. */
const wordsWithoutCatalogue = {
  "error.title": "Ошибка",
  "error.button": "Перезагрузить",
  "error.title_auth": "Ошибка входа",
  "error.try_auth": "Попробуйте войти в",
  "error.reopen_chat": "и снова открыть чат.",
} as const;

export const errorPageText = (key: keyof typeof wordsWithoutCatalogue): string =>
  i18n.locale() ? i18n(key) : wordsWithoutCatalogue[key];
