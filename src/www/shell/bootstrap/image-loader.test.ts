/*
 * Checks createImageLoader against a cache held in a Map and a request function that counts its
 * calls. Each test builds its own loader through setUp, so no cached address passes from one test
 * to the next. What they check is when a request is made, when the cached address is reused, and
 * what happens after an error.
 */
import { expect, test, vi } from "vitest";
import type { ImageProps } from "#www/uikit/kit/image/image-source-context.ts";
import { createImageLoader } from "./image-loader.ts";

function setUp(requestImage: () => Promise<Blob>) {
  const cache = new Map<string, { url: string }>();
  const report = vi.fn();
  const request = vi.fn(requestImage);
  const loader = createImageLoader({
    cache: { get: src => cache.get(src), add: (src, entry) => cache.set(src, entry), remove: src => cache.delete(src) },
    getAuthKind: src => (src.includes("private") ? "cookie" : undefined),
    requestImage: request,
    // No failure counts as a network failure here, so a rejected request reaches the caller
    // instead of falling back to the plain address.
    isNetworkFailure: () => false,
    report,
  });
  return { loader, request, report };
}

const picture = "https://private.test/1";
/**
 * Shared by the tests and never aborted, so the check that follows each load lets the result
 * through.
 */
const { signal } = new AbortController();

test("two viewers of one picture cause one request and share its address", async () => {
  const { loader, request } = setUp(async () => new Blob(["x"]));
  expect(loader.resolveUrl(picture, { preloadable: true })).toEqual({ url: picture, async: true });
  // Both calls begin before the request has settled, so the second one joins the promise of the
  // first.
  const [first, second] = await Promise.all([
    loader.resolveAsync(picture, signal),
    loader.resolveAsync(picture, signal),
  ]);
  expect(first).toBe(second);
  expect(request).toHaveBeenCalledOnce();
  expect(loader.resolveUrl(picture, { preloadable: true })).toEqual({ url: first, async: false });
  // Dropping the cached address makes the picture count as not yet loaded.
  loader.onError(picture);
  expect(loader.resolveUrl(picture, { preloadable: true }).async).toBe(true);
});

test("an address that has been given up is never handed out again", async () => {
  const { loader, request } = setUp(async () => new Blob(["x"]));
  const first = await loader.resolveAsync(picture, signal);
  // A viewer that was drawn before the picture came asks although it is there.
  expect(await loader.resolveAsync(picture, signal)).toBe(first);
  loader.onError(picture);
  expect(await loader.resolveAsync(picture, signal)).not.toBe(first);
  // Three loads, two requests: the second load was answered from the cache, the third came after
  // onError had emptied it.
  expect(request).toHaveBeenCalledTimes(2);
});

test("only pictures of the private host are fetched, and not those that the page can load itself", () => {
  const { loader } = setUp(async () => new Blob());
  const isFetched = (src: string, props: ImageProps) => loader.resolveUrl(src, props).async;
  expect(isFetched("https://public.test/1", { preloadable: true })).toBe(false);
  // The cookie kind is fetched just for preloadable pictures, and this one is not marked so.
  expect(isFetched(picture, {})).toBe(false);
  expect(isFetched(picture, { preloadable: true, anonymous: true })).toBe(false);
});

test("a failed load is reported, fails its caller and may be tried again", async () => {
  const { loader, request, report } = setUp(async () => Promise.reject(new Error("403")));
  await expect(loader.resolveAsync(picture, signal)).rejects.toThrow("403");
  await expect(loader.resolveAsync(picture, signal)).rejects.toThrow("403");
  // A failure leaves nothing in the cache and no pending load behind, so the second call sends a
  // request of its own.
  expect(request).toHaveBeenCalledTimes(2);
  expect(report).toHaveBeenCalledTimes(2);
});
