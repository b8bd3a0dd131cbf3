/*
 * Fetches what messages show besides their text, by three routes of the registry transport: a
 * registry request for link previews, file requests for video streams, document links and sticker
 * packs, and a plain GET for picture search. The addresses for stickers and pictures come from the
 * app config. Found pictures are filtered in their raw form and then mapped to image contents.
 */
import { FileSource } from "#shared/protocol/wire-enums.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import type { RegistryRequestConfig } from "./request-config.ts";
import { assertUrlPreview, type UrlPreviewAnswer } from "./url-preview-answer.ts";

export interface StickerPack {
  id: string;
  title: string;
  description: string;
  cover: string;
  stickers: { id: string; text: string }[];
}

export interface VideoStreams {
  items: { resolution: string; width: number; height: number; links: { https: string } }[];
}

interface FoundPicture {
  img?: { anim?: boolean };
  thumb?: { src?: string };
  big_thumb?: { id?: string; src?: string; width?: number; height?: number };
  title?: string;
}

export interface PictureSearchOptions {
  ignoreAnim?: boolean;
  ignoreSmallThumb?: boolean;
  minSize?: number;
}

/**
 * An address that begins with two slashes gets its scheme here; one that begins with "http" is
 * kept.
 */
const toAbsolute = (url = ""): string => (url.startsWith("http") ? url : `https:${url}`);

/**
 * The size and the larger preview come from big_thumb, the small preview from thumb. A missing
 * width or height becomes 0, and the file size is always 0.
 */
const toImage = ({ img, thumb, big_thumb: big = {}, title = "" }: FoundPicture): ImageContent => ({
  width: big.width ?? 0,
  height: big.height ?? 0,
  preview_url: toAbsolute(thumb?.src),
  original_preview_url: toAbsolute(big.src),
  file_info: { id: big.id, name: title, size: 0, source: FileSource.STOVRA },
  animated: img?.anim,
});

function isWanted({ img, big_thumb: big = {} }: FoundPicture, options: PictureSearchOptions): boolean {
  const { ignoreAnim, ignoreSmallThumb, minSize } = options;
  // A picture counts as having only a small thumb when its big one has no id, whatever its
  // dimensions.
  if ((ignoreAnim && img?.anim) || (ignoreSmallThumb && !big.id)) return false;
  // Both sides must reach the minimum: with minSize 200, a picture of 300 by 150 is dropped, and
  // so is one of unknown size. A minimum of 0 turns the check off.
  return !minSize || ((big.width ?? 0) >= minSize && (big.height ?? 0) >= minSize);
}

/** What messages are made of and what their views ask for: pictures, stickers, previews, players. */
export function createContentMethods(transport: RegistryTransport) {
  return {
    requestImage: transport.requestImage.bind(transport),
    // Returns the transport's whole response, unlike getStickerPacks, which unwraps data.
    requestVideoStreams: (url: string, inviteHash?: string, config?: RegistryRequestConfig) =>
      transport.filesRequest<VideoStreams>(url, inviteHash, config),
    requestDocViewerUrl: (url: string, inviteHash?: string, config?: RegistryRequestConfig) =>
      transport.filesRequest<{ docviewer_link: string }>(url, inviteHash, config),

    async getUrlPreview(url: string): Promise<UrlPreviewAnswer> {
      const answer = await transport.request("get_url_preview", { url });
      // The request is made without an answer type; this assertion is what narrows it to the
      // declared result.
      assertUrlPreview(answer);
      return answer;
    },

    async getStickerPacks(ids: readonly string[]): Promise<StickerPack[]> {
      // All ids travel in one parameter: ["1", "2"] becomes "1,2".
      const params = { ids: ids.join(",") };
      const { data } = await transport.filesRequest<StickerPack[]>(appConfig.get("stickerPacksUrl"), undefined, {
        params,
      });
      return data;
    },

    async getZwPictures(params: object, options: PictureSearchOptions = {}): Promise<ImageContent[]> {
      // Spread before the fixed parameter, so the caller's params cannot replace it.
      const request = { params: { ...params, "use-common-handle": 1 } };
      const { data } = await transport.pureGetRequest<FoundPicture[] | undefined>(
        appConfig.get("zwPictureSearch"),
        request,
      );
      // No data means that nothing was found, while any other answer that is not a list is an
      // error.
      if (!data) return [];
      if (!Array.isArray(data)) throw new Error("Given data isn't array");
      return data.filter(picture => isWanted(picture, options)).map(toImage);
    },
  };
}
