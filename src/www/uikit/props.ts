/** Properties of a component, where an optional one may also be handed on as undefined. */
export type Props<T> = { [K in keyof T]: object extends Pick<T, K> ? T[K] | undefined : T[K] };
