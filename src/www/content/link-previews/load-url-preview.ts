/*
 * Fetches link previews through the registry and keeps them in the store with an expiry time, so
 * that a link is asked for again only once its entry is old.
 */
import { previewActions } from "#www/state/slices/preview.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import type { UrlPreviewAnswer } from "#www/transport/registry/url-preview-answer.ts";

const minute = 60_000;
const lifetime = 7 * 24 * 60 * minute;
/** Names change. */
const userLifetime = 60 * minute;
const failureLifetime = 5 * minute;

/**
 * Shared by the whole module. The check and the `add` run before the first await, so two requests
 * for one link cannot overlap.
 */
const loading = new Set<string>();

export const getUrlPreview = (state: RootState, url: string): UrlPreviewAnswer | undefined =>
  state.preview[url]?.data as UrlPreviewAnswer | undefined;

/** Asks for the preview of a link unless it is known and fresh. What was known stays when no answer comes. */
export const loadUrlPreview =
  (url: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (loading.has(url) || (getState().preview[url]?.validUntil ?? 0) > Date.now()) return;
    loading.add(url);
    try {
      const answer = await registryApi.getUrlPreview(url);
      // Added to `Date.now()`, so a `ttl` from the server counts in milliseconds; a `ttl` of 0 is
      // respected and expires at once.
      const ttl = answer.ttl ?? (answer.user ? userLifetime : lifetime);
      dispatch(previewActions.update(url, Date.now() + ttl, answer));
    } catch {
      // Passes no data, only a short expiry that delays the next attempt.
      dispatch(previewActions.update(url, Date.now() + failureLifetime));
    } finally {
      loading.delete(url);
    }
  };
