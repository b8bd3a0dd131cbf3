/*
 * Decides for each picture whether the page can use its plain address or has to fetch it and show
 * an object URL. resolveUrl answers at once from the cache or marks the picture as async;
 * resolveAsync then waits for the fetch. Finished addresses live in the cache that is passed in,
 * running fetches in a map of promises, so viewers that ask at the same time share one request.
 */
import type { ImageProps, ImageSource } from "#www/uikit/kit/image/image-source-context.ts";

interface ImageCache {
  get: (src: string) => { url?: string } | undefined;
  add: (src: string, entry: { url: string }) => void;
  remove: (src: string) => void;
}

export interface ImageLoaderDeps {
  cache: ImageCache;
  getAuthKind: (src: string) => "oauth" | "cookie" | undefined;
  requestImage: (src: string) => Promise<Blob>;
  /** The request never reached the host: the plain address may still work. */
  isNetworkFailure: (error: unknown) => boolean;
  report: (error: Error, src: string) => void;
}

type CompleteImageSource = { [Name in keyof ImageSource]-?: NonNullable<ImageSource[Name]> };

/** Pictures that only a signed-in user may see are fetched once and shown from memory. */
export function createImageLoader(deps: ImageLoaderDeps): CompleteImageSource {
  const { cache, getAuthKind, requestImage, isNetworkFailure, report } = deps;
  const loads = new Map<string, Promise<string>>();

  async function load(src: string): Promise<string> {
    try {
      const blob = await requestImage(src);
      // An address that reached the cache in the meantime is kept, so that one picture does not
      // get two.
      const url = cache.get(src)?.url ?? URL.createObjectURL(blob);
      cache.add(src, { url });
      return url;
    } catch (error) {
      report(new Error(`Failed to load AJAX image: ${error instanceof Error ? error.message : String(error)}`), src);
      // The plain address is returned but not cached, so a later call tries the request again.
      if (isNetworkFailure(error)) return src;
      throw error;
    } finally {
      loads.delete(src);
    }
  }

  const needsAuthorisedLoad = (src: string, { anonymous = false, preloadable = false }: ImageProps): boolean => {
    if (!src || anonymous || src.startsWith("blob:")) return false;
    const kind = getAuthKind(src);
    // The oauth kind always needs the fetch, the cookie kind just when the picture is preloadable;
    // a source without a kind is left to the page.
    return kind === "oauth" || (kind !== undefined && Boolean(preloadable));
  };

  return {
    resolveUrl(src, props) {
      if (!needsAuthorisedLoad(src, props)) return { url: src, async: false };
      const url = cache.get(src)?.url;
      return url ? { url, async: false } : { url: src, async: true };
    },
    async resolveAsync(src, signal) {
      let url = cache.get(src)?.url;
      if (!url) {
        const loading = loads.get(src) ?? load(src);
        loads.set(src, loading);
        url = await loading;
      }
      // Checked after the wait: an aborted viewer gets a rejection, while the shared load still
      // fills the cache for the others.
      signal.throwIfAborted();
      return url;
    },
    onError: src => cache.remove(src),
    onUnmount: (src, { clearCacheOnUnmount = false }) => {
      if (clearCacheOnUnmount) cache.remove(src);
    },
  };
}
