import type { Chat } from "#service/model/chat.ts";
import type { FileRecord } from "#service/model/files.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";

const fileIdsOf = ({ Image, MiscFile, Voice, Gallery }: WirePlainMessage): string[] =>
  [Image, MiscFile, Voice, ...(Gallery?.Items?.map(item => item.Image) ?? [])].flatMap(
    part => part?.FileInfo?.Id ?? [],
  );

export function canOpenFile(world: World, guid: string, file: FileRecord): boolean {
  if (file.isOpen || file.owner === guid) return true;
  return file.chats.some(id => {
    const chat = world.chats.get(id);
    return chat !== undefined && world.may(chat, guid, "read");
  });
}

/** Who sends a file must be able to open it: an id alone gives no right to what it names. */
export function checkFiles(world: World, from: string, plain: WirePlainMessage): void {
  for (const id of fileIdsOf(plain)) {
    const file = world.files.find(id);
    if (file && !canOpenFile(world, from, file)) throw new CommitRefusal(CommitStatus.NO_PERMISSION, "Not your file");
  }
}

/** Readers of the chat may open what the message carries. */
export function shareFiles(world: World, chat: Chat, { plain, forwarded }: Pick<Message, "plain" | "forwarded">): void {
  for (const content of [plain, ...(forwarded?.map(({ Payload }) => Payload) ?? [])]) {
    if (content) for (const id of fileIdsOf(content)) world.files.share(id, chat.id);
  }
}
