import { type ComponentType, createElement, type ReactNode, useEffect, useReducer } from "react";
import { RetryingLoader } from "#www/foundations/async/retrying-loader.ts";

export interface LazyState {
  isLoading: boolean;
  error?: unknown;
  retry: () => void;
}

export interface LazyOptions {
  fallback?: ComponentType<LazyState>;
  /** Loaded beside the component, which waits for all of them. */
  resources?: Record<string, () => Promise<unknown>>;
  errorBoundary?: ComponentType<{ children: ReactNode }>;
}

export type LazyComponent<Props> = ComponentType<Props> & { preload: () => Promise<unknown> };

/** A component that is fetched on first use and kept. */
class LazyResource<Props> {
  component: ComponentType<Props> | undefined;
  readonly #loader: RetryingLoader<void>;

  constructor(loadComponent: () => Promise<ComponentType<Props>>, resources: LazyOptions["resources"] = {}) {
    this.#loader = new RetryingLoader(async () => {
      const [component] = await Promise.all([loadComponent(), ...Object.values(resources).map(load => load())]);
      this.component = component;
    });
  }

  load = (): Promise<void> => this.#loader.load();
}

/** Hands the failure to the enclosing error boundary, which offers another try. */
function ThrowingFallback({ error }: LazyState) {
  if (error !== undefined) throw error;
  return null;
}

interface LazyViewProps<Props> {
  resource: LazyResource<Props>;
  options: LazyOptions;
  viewProps: Props;
}

function LazyView<Props extends object>({ resource, options, viewProps }: LazyViewProps<Props>) {
  const { fallback: Fallback = ThrowingFallback, errorBoundary: Boundary } = options;
  const [{ error }, setResult] = useReducer((_: { error?: unknown }, next: { error?: unknown }) => next, {});
  const { component } = resource;

  const load = () => {
    resource.load().then(
      () => setResult({}),
      (reason: unknown) => setResult({ error: reason }),
    );
  };
  // It may have come since this was drawn, which then has to be drawn again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: one start for each mount, later ones by retry
  useEffect(() => {
    if (!component) load();
  }, [resource]);

  if (component) return createElement(component, viewProps);
  const view = <Fallback isLoading={error === undefined} error={error} retry={load} />;
  return Boundary ? <Boundary>{view}</Boundary> : view;
}

export function lazyComponent<Props extends object>(
  loadComponent: () => Promise<ComponentType<Props>>,
  options: LazyOptions = {},
): LazyComponent<Props> {
  const resource = new LazyResource(loadComponent, options.resources);
  return Object.assign((viewProps: Props) => <LazyView resource={resource} options={options} viewProps={viewProps} />, {
    preload: resource.load,
  });
}
