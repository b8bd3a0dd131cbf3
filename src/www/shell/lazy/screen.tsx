import { type ComponentType, createElement } from "react";
import { getScreenLoader, isScreenBuilt, type ScreenName, type ScreenProps } from "#www/shell/built-screens.ts";
import { PartErrorBoundary } from "#www/shell/errors/part-error-boundary.tsx";
import { type LazyComponent, lazyComponent } from "./lazy-component.tsx";

const components = new Map<ScreenName, LazyComponent<never>>();

export function getScreenComponent<Name extends ScreenName>(name: Name): LazyComponent<ScreenProps[Name]> {
  let component = components.get(name) as LazyComponent<ScreenProps[Name]> | undefined;
  if (!component) {
    component = lazyComponent<ScreenProps[Name]>(getScreenLoader(name));
    components.set(name, component as LazyComponent<never>);
  }
  return component;
}

/** For what is wanted at once; a failure shows where the screen stands. */
export const preloadScreen = async (name: ScreenName): Promise<void> => {
  if (isScreenBuilt(name))
    await getScreenComponent(name)
      .preload()
      .catch(() => {});
};

/** A screen from above the shell: loaded on first use, and alone in its failures. */
export function Screen<Name extends ScreenName>({ name, ...props }: { name: Name } & ScreenProps[Name]) {
  if (!isScreenBuilt(name)) return null;
  return (
    <PartErrorBoundary name={name}>
      {createElement(getScreenComponent(name) as ComponentType<object>, props)}
    </PartErrorBoundary>
  );
}
