import { Log } from '../../core/log';
import type { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import type { MediaObject } from '../../model/media/MediaObject';

const TAG = 'ContentCache';

export interface ContentPage {
  readonly items: readonly MediaObject[];
  readonly isLast: boolean;
}

/** What has been fetched of one list. It is kept by position, so that readers of any page size can share it. */
export class ContentEntry {
  /** When the last page was stored. */
  retrievedMs = Date.now();
  /** Null keeps the place of an item that its page came without; a place that was never fetched is a hole. */
  private readonly media: (MediaObject | null)[] = [];
  /** Known once the last page has come. */
  private length = Infinity;
  private readonly pagesUnderWay = new Map<string, Promise<ContentPage>>();

  /** The lifetime is that of the list for which it was fetched. */
  constructor(
    readonly contentQueryFlags: ContentQueryFlags,
    private readonly lifetimeMs: number,
  ) {}

  isOlderThan(lifetimeMs = this.lifetimeMs): boolean {
    return Date.now() - this.retrievedMs > lifetimeMs;
  }

  /** Nothing unless the whole page is held or on its way. */
  findPage(pageNumber: number, pageSize: number): ContentPage | Promise<ContentPage> | undefined {
    const start = pageNumber * pageSize;
    const items: MediaObject[] = [];
    for (let position = start; position < Math.min(start + pageSize, this.length); position++) {
      const item = this.media[position];
      if (item === undefined) return this.pagesUnderWay.get(`${pageNumber}x${pageSize}`);
      if (item) items.push(item);
    }
    return { items, isLast: start + pageSize > this.length };
  }

  /** Stores the page when it comes. One that fails leaves no trace. */
  async addPage(pageNumber: number, pageSize: number, request: Promise<ContentPage>): Promise<ContentPage> {
    const key = `${pageNumber}x${pageSize}`;
    this.pagesUnderWay.set(key, request);
    try {
      const page = await request;
      this.store(pageNumber * pageSize, pageSize, page);
      return page;
    } finally {
      this.pagesUnderWay.delete(key);
    }
  }

  private store(start: number, pageSize: number, { items, isLast }: ContentPage): void {
    if (this.media.length === 0) Log.debug(TAG, 'Setting', items.length, 'items for cached content');
    else Log.debug(TAG, 'Inserting', items.length, 'items at index', start);
    const count = isLast ? items.length : pageSize;
    for (let index = 0; index < count; index++) this.media[start + index] = items[index] ?? null;
    if (isLast) this.length = start + count;
    else if (start + count > this.length) this.length = Infinity;
    this.retrievedMs = Date.now();
  }
}
