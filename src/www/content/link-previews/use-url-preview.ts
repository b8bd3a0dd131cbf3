import { useEffect } from "react";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { UrlPreviewAnswer } from "#www/transport/registry/url-preview-answer.ts";
import { getUrlPreview, loadUrlPreview } from "./load-url-preview.ts";

/** The preview of a link once it is there; an empty address has none. */
export function useUrlPreview(url: string): UrlPreviewAnswer | undefined {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (url) void dispatch(loadUrlPreview(url));
  }, [dispatch, url]);
  return useAppSelector(state => getUrlPreview(state, url));
}
