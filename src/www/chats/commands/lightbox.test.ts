/*
 * Runs the lightbox commands on a real store while getMediaMessages is replaced by a fake that
 * serves pages of a fixed history. Each test gets a new store, and the results are read back from
 * its lightbox state. Loading goes on in the background after a dispatch, so expectations about
 * loaded pictures wait, while those about the opened picture can follow at once.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import type { MessageContent } from "#www/chats/model/message-content.ts";
import { setChatsPorts } from "#www/chats/ports.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { groupId, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { openMessageLightbox, setLightboxIndex } from "./lightbox.ts";

const fileInfo = (name: string) => ({ id: name, name, size: 1, source: FileSource.STOVRA });
const picture = (name: string) => ({ width: 9, height: 9, file_info: fileInfo(name) });
const make = (timestamp: number, data: MessageContent) => makeMessage(timestamp, { data });
const withPicture = (timestamp: number) => make(timestamp, { image: picture(`picture ${timestamp}`) });
const withFile = (timestamp: number, name: string) => make(timestamp, { file: { file_info: fileInfo(name) } });

/** Fifty messages; every one between 21 and 44 holds a document. */
const history = Array.from({ length: 50 }, (_, index) => index + 1).map(timestamp =>
  timestamp > 20 && timestamp < 45 ? withFile(timestamp, "plan.doc") : withPicture(timestamp),
);

let store: AppStore;
const getNames = () => store.getState().lightbox.gallery.map(({ media }) => media.file_info.name);
const getShown = () => {
  const { gallery, index } = store.getState().lightbox;
  return gallery[index]?.media.file_info.name;
};

beforeEach(() => {
  store = createAppStore({ authId: me });
  // "plan.doc" does not count as playable, so the documents are filtered out of the gallery.
  setChatsPorts({ canPlayFile: (_state, { name }) => name.endsWith(".mp4") });
  vi.spyOn(registryApi, "getMediaMessages").mockImplementation(async ({ pivotId = 0, prevNum = 0, nextNum = 0 }) => {
    // The pivot belongs to the earlier side: pivot 45 with prevNum 20 gives messages 26 to 45, and
    // has_prev is true because 45 is more than 20.
    const before = history.filter(({ timestamp }) => timestamp <= pivotId);
    const after = history.filter(({ timestamp }) => timestamp > pivotId);
    const messages = [...before.slice(before.length - prevNum), ...after.slice(0, nextNum)];
    return { info: { has_prev: before.length > prevNum }, messages, metadata: [] };
  });
});

it("walks from a picture through all of the chat, past documents", async () => {
  store.dispatch(openMessageLightbox({ message: withPicture(46) }));
  expect(getNames()).toEqual(["picture 46"]);
  await vi.waitFor(() => expect(getNames().at(-1)).toBe("picture 50"));
  await vi.waitFor(() => expect(getNames()[0]).not.toBe("picture 46"));
  // Pictures put in front must shift the index by their number, or another picture would be shown.
  expect(getShown()).toBe("picture 46");
  await vi.waitFor(
    () => {
      // Each try goes one step back. At index 0 the step asks for index -1, which is ignored until
      // earlier pictures have arrived. The walk takes at least 21 steps, which at the usual 50 ms
      // between tries would use up the default timeout of one second.
      store.dispatch(setLightboxIndex(store.getState().lightbox.index - 1));
      expect(getShown()).toBe("picture 1");
    },
    { interval: 1 },
  );
  // The keys 0 to 19 and the numbers 44 to 49 become pictures 1 to 20 and 45 to 50; the documents
  // between are missing.
  expect(getNames()).toEqual([...Array(20).keys(), ...[44, 45, 46, 47, 48, 49]].map(index => `picture ${index + 1}`));
});

it("opens the picture that was pressed, of a message that is passed on too", () => {
  const source = { ...make(5, { gallery: { items: [picture("a"), picture("b")] } }), chatId: "elsewhere" };
  const carrier = { ...makeMessage(60), data: undefined, forwarded: [source, withFile(7, "clip.mp4")] };
  store.dispatch(openMessageLightbox({ message: source, carrierKey: carrier, index: 1 }));
  expect(getShown()).toBe("b");
  // Gallery items carry the key of the carrier, not that of the source in "elsewhere".
  expect(store.getState().lightbox.gallery[0]).toMatchObject({ chatId: groupId, timestamp: carrier.timestamp });
});

it("tries again when more could not be loaded", async () => {
  vi.spyOn(registryApi, "getMediaMessages").mockRejectedValue(new Error("offline"));
  const pictures = make(46, { gallery: { items: [picture("a"), picture("b")] } });
  store.dispatch(openMessageLightbox({ message: pictures }));
  // The failed side must leave the pending state, since a pending side is not requested again.
  await vi.waitFor(() => expect(store.getState().lightbox.prevStatus).toBe("has_more"));
  const retry = vi.spyOn(registryApi, "getMediaMessages").mockResolvedValue({
    info: { has_prev: false },
    messages: [withPicture(3)],
    metadata: [],
  });
  // Index 1 is closer to the start than the lookahead of 5, so this step asks for earlier pictures
  // again.
  store.dispatch(setLightboxIndex(1));
  await vi.waitFor(() => expect(getNames()[0]).toBe("picture 3"));
  expect(retry).toHaveBeenCalled();
  // One picture in front moves the index from 1 to 2, which is still "b".
  expect(getShown()).toBe("b");
});
