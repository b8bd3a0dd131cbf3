import { registryApi } from "#www/transport/registry/registry-api.ts";
import type { StoredFile, UploadOptions } from "#www/transport/registry/upload-methods.ts";

const namesInUse = new Set<string>();

/** The disk tells what is on its way by name alone. */
function claimName(name: string): string {
  let free = name;
  for (let count = 1; namesInUse.has(free); count++) free = `${count}_${name}`;
  namesInUse.add(free);
  return free;
}

/** The user's own cloud disk takes the file, then the chat is told where it lies. */
export async function uploadToDisk(chatId: string, file: File, options: UploadOptions): Promise<StoredFile> {
  const name = claimName(file.name);
  try {
    const request = { name, upload_id: crypto.randomUUID(), size: file.size, chat_id: chatId };
    const { files } = await registryApi.getDiskUploadUrl({ files: [request] }, { cancelToken: options.cancelToken });
    const url = files[0]?.upload_url;
    if (!url) throw new Error("The disk named no place for the file");
    const location = await registryApi.uploadFileToDisk(url, file, options);
    return await registryApi.createFileByLocation(
      { chatId, files: [{ location }] },
      { cancelToken: options.cancelToken },
    );
  } finally {
    namesInUse.delete(name);
  }
}
