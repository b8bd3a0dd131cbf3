import { validators } from "#shared/validation/validators.ts";
import { isNumberNotNaN, isString } from "#shared/values/values.ts";

const chatList = validators.create({
  robots: validators.is.arrayOf(isString).optional,
  ns: validators.is.arrayOf(isNumberNotNaN).optional,
});

/** Says for which chats something holds; comes as the text of a flag. */
export const restrictionConfigValidator = validators.create({
  default: validators.is.values("enabled", "disabled").optional,
  enabled: validators.is.shape(chatList).optional,
  disabled: validators.is.shape(chatList).optional,
});
