/*
 * Serves lists page by page from memory and fetches the pages that are lacking. A request that may
 * be cached gets two keys, one for its filters and one for its other parameters, which lead to a
 * ContentEntry shared by its readers. The entry is looked up when the first page is pulled, and
 * from then on the reader asks that entry for each page before it turns to its source. Outdated
 * entries are swept out when a new one is added.
 */
import { Log } from '../../core/log';
import type { Pages } from '../../core/pages';
import { MINUTE_MS } from '../../core/time';
import type { ContentFilter, ContentQueryOptions, SpecialFilter } from '../../model/catalog/ContentFilter';
import { ContentQueryFlags, generateFiltersKey } from '../../model/catalog/ContentFilter';
import type { MediaObject } from '../../model/media/MediaObject';
import type { ContentPage } from './ContentEntry';
import { ContentEntry } from './ContentEntry';
import { requestContent } from './contentSources';

const TAG = 'ContentCache';

/**
 * Names one variant of one list; lifetimeMs is how old an entry may be for this reader.
 */
interface Lookup {
  readonly filtersKey: string;
  readonly parametersKey: string;
  readonly lifetimeMs: number;
}

/**
 * The pages of each list that has been read, for as long as its first filter allows. A reader stays with the entry that
 * it began with, so a page that arrives after a removal reaches nobody else.
 */
export class ContentCache {
  /** By filters key, then by parameters key. */
  private readonly entries = new Map<string, Map<string, ContentEntry>>();

  getContent(filters: readonly ContentFilter[], options: ContentQueryOptions): Pages<MediaObject> {
    const [first] = filters;
    const filtersKey = generateFiltersKey(filters);
    // Written as a negation so that an undefined or NaN value skips the cache too. A page size of
    // 0 has to be kept out: findPage would answer with empty pages, none of them the last, and the
    // reader would never end.
    if (!(first && first.cacheTimeInMinutes > 0 && options.pageSize >= 1)) {
      Log.debug(TAG, 'Caching content of', filtersKey, 'was disabled');
      return requestContent(filters, options);
    }
    const parametersKey = generateParametersKey(first, options);
    return this.read(filters, options, { filtersKey, parametersKey, lifetimeMs: first.cacheTimeInMinutes * MINUTE_MS });
  }

  removeContent(filters: readonly ContentFilter[]): void {
    this.removeContentFromFilters(generateFiltersKey(filters));
  }

  /**
   * Works as long as generateFiltersKey gives the bare value for a list with this special filter
   * alone.
   */
  removeSpecialContent(value: SpecialFilter): void {
    Log.debug(TAG, 'Trying to remove special cache content', value);
    this.removeContentFromFilters(value);
  }

  clear(): void {
    this.entries.clear();
  }

  private async *read(
    filters: readonly ContentFilter[],
    options: ContentQueryOptions,
    lookup: Lookup,
  ): Pages<MediaObject> {
    const { pageSize, contentQueryFlags = ContentQueryFlags.None } = options;
    // A negative page would point to negative positions in the entry, so it counts as page 0.
    let pageNumber = Math.max(options.pageNumber ?? 0, 0);
    // Nothing is awaited from here until the first page is registered as under way, so a second
    // reader that starts meanwhile finds the entry instead of adding another. Age is checked only
    // here: a slow reader finishes with its entry even when that has become outdated.
    const entry =
      this.findEntry(lookup, { pageSize, pageNumber, contentQueryFlags }) ?? this.addEntry(lookup, contentQueryFlags);
    let source: Pages<MediaObject> | undefined;
    for (; ; pageNumber++) {
      // Asked anew for each page, because another reader may have stored or requested it since the
      // last yield.
      let page = entry.findPage(pageNumber, pageSize);
      if (page) {
        // It would go on with the page that is served here.
        source = undefined;
      } else {
        Log.debug(
          TAG,
          'There are no more items for cached content',
          lookup,
          'to fill the page',
          pageNumber,
          '- we need to start fetching it',
        );
        // With the flags of the entry, whose other readers count on those fields.
        source ??= requestContent(filters, { ...options, pageNumber, contentQueryFlags: entry.contentQueryFlags });
        page = entry.addPage(pageNumber, pageSize, fetchPage(source, pageNumber, lookup));
      }
      // A failed page rejects here and ends this reader, as well as others that wait for the same
      // page.
      const { items, isLast } = await page;
      if (isLast) {
        Log.debug(TAG, 'Found remaining', items.length, 'items for the last page of', pageNumber, lookup);
        // A copy, since readers that waited for the same page share one array and a caller may
        // change its own.
        return [...items];
      }
      Log.debug(TAG, 'Found', items.length, 'items for page', pageNumber, lookup);
      yield [...items];
    }
  }

  /**
   * Judges by the first wanted page only; later gaps are filled by read. An entry that is turned
   * down stays in the map until addEntry replaces it under the same keys.
   */
  private findEntry(
    lookup: Lookup,
    wanted: Required<Pick<ContentQueryOptions, 'pageSize' | 'pageNumber' | 'contentQueryFlags'>>,
  ): ContentEntry | undefined {
    const entry = this.entries.get(lookup.filtersKey)?.get(lookup.parametersKey);
    if (!entry) {
      Log.debug(TAG, lookup, 'not found in cache - we need to fetch it');
    } else if (entry.isOlderThan(lookup.lifetimeMs)) {
      Log.debug(TAG, 'Found outdated cached content', lookup, '- removing it and fetching new one');
    } else if ((entry.contentQueryFlags & wanted.contentQueryFlags) !== wanted.contentQueryFlags) {
      // The entry must have each wanted flag and may have more. A reader that wants none passes
      // with any entry.
      Log.debug(TAG, lookup, 'found in cache but contains less data than requested');
    } else if (!entry.findPage(wanted.pageNumber, wanted.pageSize)) {
      // Happens when the earlier reader began further on, say at page 2, and page 0 is wanted now.
      // A page still on its way counts as found if its number and size are the same.
      Log.debug(TAG, lookup, 'with not enough data to fill the requested page of size', wanted.pageSize);
      Log.debug(TAG, lookup, 'can be fetched - removing it from cache and fetching it');
    } else {
      Log.debug(TAG, 'Found valid cached content', lookup, entry.retrievedMs, '- using it');
      return entry;
    }
    return undefined;
  }

  private addEntry({ filtersKey, parametersKey, lifetimeMs }: Lookup, flags: ContentQueryFlags): ContentEntry {
    this.dropOutdated();
    const entry = new ContentEntry(flags, lifetimeMs);
    // The other variants of the same filters are carried over; only the one with these parameters
    // is replaced.
    this.entries.set(filtersKey, new Map(this.entries.get(filtersKey)).set(parametersKey, entry));
    return entry;
  }

  /** Parameters that name a time never come again, nor do rows that are gone: on a set that runs for weeks they pile up. */
  private dropOutdated(): void {
    for (const [filtersKey, variants] of this.entries) {
      // Without an argument each entry is measured by its own lifetime, as lists may differ in
      // theirs. Deleting from a Map while iterating over it is allowed.
      for (const [parametersKey, entry] of variants) if (entry.isOlderThan()) variants.delete(parametersKey);
      if (variants.size === 0) this.removeContentFromFilters(filtersKey);
    }
  }

  private removeContentFromFilters(filtersKey: string): void {
    if (this.entries.delete(filtersKey)) Log.debug(TAG, 'Removing cache content', filtersKey);
  }
}

/** All that decides which items a list has, and in which order. */
function generateParametersKey({ isPersonal, isSpecial }: ContentFilter, options: ContentQueryOptions): string {
  // Page size, page number and flags are left out on purpose, since one entry serves several of
  // them. A new option that changes the items or their order must be added to the key, or readers
  // would get each other's lists.
  const { filter, sorting, filterParameters = {}, osSdkParameters, swimlaneLimits } = options;
  const order = [sorting?.type, sorting?.ascending];
  // An absent limit and a limit of 0 give the same key.
  const limits = [swimlaneLimits?.mediaLimit ?? 0, swimlaneLimits?.index ?? 0];
  return JSON.stringify([isPersonal, isSpecial, filter, order, limits, filterParameters, osSdkParameters]);
}

async function fetchPage(source: Pages<MediaObject>, pageNumber: number, lookup: Lookup): Promise<ContentPage> {
  try {
    // The last page is the generator's return value, so it comes together with done, and a source
    // has to return an array even when nothing is left.
    const { value: items, done: isLast = false } = await source.next();
    const outlook = isLast ? '- there are no more items available' : '- there are still some items available';
    Log.debug(TAG, 'Fetched', items.length, 'items for page', pageNumber, lookup, outlook);
    return { items, isLast };
  } catch (error) {
    Log.error(TAG, 'Failed to fetch items for content', lookup, '- reason', error);
    // Passed on so that addPage forgets the request and a later reader can ask again.
    throw error;
  }
}
