import { PictureCache } from './PictureCache';
import { PictureFolder } from './PictureFolder';
import type { PictureOrder } from './pictureOrder';
import { RenderPool } from './RenderPool';

const CACHE_BYTES = 64 * 1024 * 1024;

/** Draws each picture once. */
export class Studio {
  private readonly cache = new PictureCache(CACHE_BYTES);
  private readonly underWay = new Map<string, Promise<Uint8Array>>();
  private readonly pool = new RenderPool();
  private readonly folder: PictureFolder | undefined;

  constructor(folder?: string) {
    this.folder = folder ? new PictureFolder(folder) : undefined;
  }

  async obtain(order: PictureOrder): Promise<Uint8Array> {
    const key = JSON.stringify(order);
    const known = this.cache.find(key) ?? this.underWay.get(key);
    if (known) return known;

    const rendering = this.findOrRender(key, order);
    this.underWay.set(key, rendering);
    try {
      const picture = await rendering;
      this.cache.keep(key, picture);
      return picture;
    } finally {
      this.underWay.delete(key);
    }
  }

  private async findOrRender(key: string, order: PictureOrder): Promise<Uint8Array> {
    const known = await this.folder?.find(key);
    if (known) return known;
    const picture = await this.pool.render(order);
    await this.folder?.keep(key, picture);
    return picture;
  }
}

/**
 * A picture follows from its order alone, so the operators of a process share theirs, and the threads that draw. The
 * processes of one run can share a folder.
 */
export const sharedStudio = new Studio(process.env.PICTURES_FOLDER);
