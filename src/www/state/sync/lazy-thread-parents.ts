import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";

/** Threads come without the message that they hang on; it is loaded when somebody looks. */
export const isLazyThreadParentMessages = (): boolean => Boolean(getStaticFlag("lazyThreadParentMessages", false));
