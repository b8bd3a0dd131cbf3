import { Signal } from "#shared/signal/signal.ts";

export type CssProp = readonly [name: string, value: string];

/** Custom properties that shrink components whose row has become too narrow. */
class CssPropsHolder {
  readonly onChange = new Signal();
  cssProps: readonly CssProp[] = [];

  add = (...props: CssProp[]): void => {
    this.cssProps = [...this.cssProps, ...props];
    this.onChange.dispatch();
  };
}

export const cssPropsHolder = new CssPropsHolder();
export type { CssPropsHolder };
