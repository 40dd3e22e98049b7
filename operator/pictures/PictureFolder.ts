import { createHash, randomUUID } from 'node:crypto';
import { readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/** Keeps pictures where other processes find them. */
export class PictureFolder {
  constructor(private readonly path: string) {}

  find(key: string): Promise<Uint8Array | undefined> {
    return readFile(this.fileOf(key)).catch(() => undefined);
  }

  async keep(key: string, picture: Uint8Array): Promise<void> {
    // Nobody may find half a picture.
    const draft = join(this.path, randomUUID());
    await writeFile(draft, picture);
    await rename(draft, this.fileOf(key));
  }

  private fileOf(key: string): string {
    return join(this.path, createHash('sha256').update(key).digest('hex'));
  }
}
