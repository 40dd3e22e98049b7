import { PictureCache } from './PictureCache';
import type { PictureOrder } from './pictureOrder';
import { RenderPool } from './RenderPool';

const CACHE_BYTES = 64 * 1024 * 1024;

/** Draws each picture once. */
export class Studio {
  private readonly cache = new PictureCache(CACHE_BYTES);
  private readonly underWay = new Map<string, Promise<Uint8Array>>();
  private readonly pool = new RenderPool();

  async obtain(order: PictureOrder): Promise<Uint8Array> {
    const key = JSON.stringify(order);
    const known = this.cache.find(key) ?? this.underWay.get(key);
    if (known) return known;

    const rendering = this.pool.render(order);
    this.underWay.set(key, rendering);
    try {
      const picture = await rendering;
      this.cache.keep(key, picture);
      return picture;
    } finally {
      this.underWay.delete(key);
    }
  }
}

/** A picture follows from its order alone, so the operators of a process share theirs, and the threads that draw. */
export const sharedStudio = new Studio();
