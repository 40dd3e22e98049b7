import { boProxy } from '../../backoffice/core/boProxy';
import { notSupported } from '../../core/errors';
import { LimitedMap } from '../../core/LimitedMap';
import type { Pages } from '../../core/pages';
import { MINUTE_MS } from '../../core/time';
import type { ContentFilter, ContentQueryOptions } from '../../model/catalog/ContentFilter';
import { generateFiltersKey, SpecialFilter } from '../../model/catalog/ContentFilter';
import type { MediaObject } from '../../model/media/MediaObject';

const MOST_LISTS = 64;

interface Entry {
  readonly retrievedMs: number;
  readonly source: Pages<MediaObject>;
  /** Promises, so that readers who come while a page is on its way share the request. */
  readonly pages: Promise<IteratorResult<MediaObject[], MediaObject[]>>[];
}

/** Keeps the pages of a list for as long as its first filter says, so that coming back to a screen costs no request. */
export class ContentCache {
  private readonly entries = new LimitedMap<string, Entry>(MOST_LISTS);

  async *getContent(filters: readonly ContentFilter[], options: ContentQueryOptions): Pages<MediaObject> {
    const [first] = filters;
    if (!first || first.cacheTimeInMinutes <= 0) return yield* requestContent(filters, options);

    const key = JSON.stringify([generateFiltersKey(filters), first.isPersonal, first.isSpecial, options]);
    let entry = this.entries.get(key);
    if (!entry || Date.now() - entry.retrievedMs > first.cacheTimeInMinutes * MINUTE_MS) {
      entry = { retrievedMs: Date.now(), source: requestContent(filters, options), pages: [] };
      this.entries.set(key, entry);
    }

    for (let index = 0; ; index++) {
      const { value, done } = await this.readPage(key, entry, index);
      if (done) return [...value];
      yield [...value];
    }
  }

  clear(): void {
    this.entries.clear();
  }

  private async readPage(key: string, entry: Entry, index: number) {
    const page = entry.pages[index] ?? entry.source.next();
    entry.pages[index] = page;
    try {
      return await page;
    } catch (error) {
      if (this.entries.get(key) === entry) this.entries.delete(key);
      throw error;
    }
  }
}

function requestContent(filters: readonly ContentFilter[], options: ContentQueryOptions): Pages<MediaObject> {
  const [first] = filters;
  if (filters.length !== 1 || !first?.isSpecial) return boProxy.bo.getContent(filters, options);
  if (first.value === SpecialFilter.OnNow) return boProxy.bo.getOnNow(options.pageSize);
  throw notSupported(`Special filter ${first.value}`);
}
