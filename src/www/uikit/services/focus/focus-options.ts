import type { RankingOptions } from "./focus-candidates.ts";

export interface AutofocusOptions extends RankingOptions {
  /** Releases every trap but the page first. */
  root?: boolean | undefined;
  /** Leaves a focus that already lies inside the target area. */
  apathetic?: boolean | undefined;
  /** Name of a registered area. */
  scope?: string | undefined;
  /** The target area; wins over `scope`. */
  inNode?: Element | null | undefined;
  exclude?: Element | null | undefined;
  preventScroll?: boolean | undefined;
  ignoreAutofocusDisabled?: boolean | undefined;
}

export interface LockOptions {
  forceRelease?: boolean;
  activatedByKeyboard?: boolean;
}

export interface ReleaseOptions extends AutofocusOptions {
  releaseAllContentNavigation?: boolean | undefined;
  forceAutofocusOnRelease?: boolean | undefined;
}
