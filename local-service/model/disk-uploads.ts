import { randomUUID } from "node:crypto";

export interface DiskUpload {
  id: string;
  name: string;
  type: string;
  size: number;
  owner: string;
  /** What has arrived; a broken upload goes on from here. */
  parts: Buffer[];
}

/** Uploads on their way to the cloud disk. One that nobody ends is dropped with the process. */
export class DiskUploads {
  readonly #uploads = new Map<string, DiskUpload>();

  start(owner: string, name: string, size: number): DiskUpload {
    const upload = { id: randomUUID(), name, size, owner, type: "application/octet-stream", parts: [] };
    this.#uploads.set(upload.id, upload);
    return upload;
  }

  find(id: string, owner: string): DiskUpload | undefined {
    const upload = this.#uploads.get(id);
    return upload?.owner === owner ? upload : undefined;
  }

  end(id: string): void {
    this.#uploads.delete(id);
  }
}

export const heldBytes = ({ parts }: DiskUpload): number => parts.reduce((sum, { length }) => sum + length, 0);
