/*
 * Drives the catalog with scripted sources and compares what readers get with what the sources
 * were asked for. Items are single letters, so a whole list reads as one string such as "abcde".
 * To tell a cached answer from a new request, many tests change the source between two reads: the
 * old letters come from the cache, the new ones from the source. Ordinary categories come first,
 * with their page sizes, expiry and failures, then the special lists, which also depend on the
 * profile, the line-up and the consents.
 */
import { describe, expect, test, vi } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Pages } from '../../core/pages';
import { createAsyncIteratorFromArray, fetchWholeGeneratorContent } from '../../core/pages';
import { MINUTE_MS } from '../../core/time';
import type { ConsentDefinition } from '../../model/account/customer';
import { ConsentSlug } from '../../model/account/customer';
import type { ContentFilter, ContentQueryOptions } from '../../model/catalog/ContentFilter';
import { ContentQueryFlags, SpecialFilter, VodFilter } from '../../model/catalog/ContentFilter';
import { SortVodBy } from '../../model/catalog/sorting';
import type { MediaObject } from '../../model/media/MediaObject';
import { captureLog } from '../../testing/captureLog';
import { channelOf, filterOf, idsOf, profileOf, setCatalogStage } from '../../testing/catalogStage';
import { CustomerEvent } from '../customer/customerEvents';
import { ProfileEvent } from '../profile/profileEvents';

/**
 * A single instance, so that toBe can show that readers get the very error that the source threw.
 */
const offline = new MWError(MWErrorType.NetworkNoConnection);
const listOf = (letters: string) => [...letters].map((letter) => channelOf(letter));
/**
 * A for-await loop would miss the last page, since a source hands that one over as its return
 * value and not by a yield.
 */
const lettersOf = async (pages: Pages<MediaObject>) => idsOf(await fetchWholeGeneratorContent(pages)).join('');

describe('the pages of a category', () => {
  /** Each letter is an item; "?" is one that can't be read. */
  function setStage(letters = 'abcde') {
    // The source reads these fields anew for each page, so a test can change them between two
    // reads. A failingPage of -1 matches no page.
    const source = { letters, requests: [] as string[], failingPage: -1, flags: [] as unknown[] };
    async function* getContent(_: unknown, options: ContentQueryOptions): Pages<MediaObject> {
      const { pageSize, pageNumber = 0, contentQueryFlags } = options;
      for (let page = pageNumber; ; page++) {
        const slice = source.letters.slice(page * pageSize, (page + 1) * pageSize);
        // Recorded before the failure below, so a page that fails counts as asked for too.
        source.requests.push(slice);
        source.flags.push(contentQueryFlags);
        if (page === source.failingPage) throw offline;
        const items = listOf(slice.replace('?', ''));
        // The raw slice is measured, not the items: "a?" gives one item but is two letters long,
        // so it isn't taken for the last page. A list that fills its last page needs one more,
        // empty request: "abcdefgh" in twos takes five.
        if (slice.length < pageSize) return items;
        yield items;
      }
    }
    const { catalog } = setCatalogStage({ getContent });
    const open = (options: Partial<ContentQueryOptions> = {}, filter: Partial<ContentFilter> = {}) =>
      catalog.getContent([filterOf('films', filter)], { pageSize: 2, ...options });
    return { catalog, source, open, read: (...query: Parameters<typeof open>) => lettersOf(open(...query)) };
  }

  test('are shared by all readers, of any page size, until the cache time is over', async () => {
    const { source, read } = setStage();
    // The second reader starts while the first page is still on its way and waits for the same
    // promise, so two readers cause no second request for "ab".
    expect(await Promise.all([read(), read()])).toEqual(['abcde', 'abcde']);
    vi.advanceTimersByTime(5 * MINUTE_MS);
    // Exactly five minutes is still within the lifetime, because an entry is outdated only when
    // its age exceeds it. In threes, page 1 covers positions 3 to 5 and is put together from "cd"
    // and "e"; in twos, page 1 starts at position 2, hence "cde".
    expect([await read({ pageSize: 3 }), await read({ pageNumber: 1 })]).toEqual(['abcde', 'cde']);
    expect(source.requests).toEqual(['ab', 'cd', 'e']);

    source.letters = 'x';
    // One millisecond more passes the limit, and the next reader starts a new entry.
    vi.advanceTimersByTime(1);
    expect(await read()).toBe('x');
  });

  test('hold each item once when readers of two page sizes take turns', async () => {
    // The wide reader stores "abc". The narrow one gets "ab" from it, but position 3 is a hole, so
    // it fetches "cd" and writes c a second time to the same position. Appending instead of
    // storing by position would give c twice.
    const { open, read } = setStage('abcdefgh');
    const wide = open({ pageSize: 3 });
    await wide.next();
    const narrow = open();
    await narrow.next();
    await narrow.next();
    expect([await lettersOf(wide), await lettersOf(narrow), await read()]).toEqual(['defgh', 'efgh', 'abcdefgh']);
  });

  test('keep their places behind one that lacks an item', async () => {
    // The first page brings only a, and position 1 is kept as null. Without that, c would move up
    // and later pages would be looked for at wrong positions. The null also counts as fetched, so
    // the second read causes no fourth request.
    const { source, read } = setStage('a?cde');
    expect([await read(), await read()]).toEqual(['acde', 'acde']);
    expect(source.requests).toHaveLength(3);
  });

  test('that were read from the middle do not stand in for the beginning', async () => {
    const { read } = setStage();
    // The first read leaves positions 0 to 3 as holes. Page 0 is then neither held nor on its way,
    // so the second reader gets an entry of its own.
    expect([await read({ pageNumber: 2 }), await read()]).toEqual(['e', 'abcde']);
  });

  test.each<{ what: string; options?: Partial<ContentQueryOptions>; filter?: Partial<ContentFilter> }>([
    { what: 'no cache time', filter: { cacheTimeInMinutes: 0 } },
    { what: 'another filter', filter: { value: 'series' } },
    { what: 'another order', options: { sorting: { type: SortVodBy.Title, ascending: true } } },
    { what: 'only what is unseen', options: { filter: VodFilter.NotSeen } },
    { what: 'another date range', options: { filterParameters: { day: 'tomorrow' } } },
    { what: 'another limit', options: { swimlaneLimits: { mediaLimit: 3 } } },
    { what: 'more fields', options: { contentQueryFlags: ContentQueryFlags.ShortSynopsis } },
  ])('are asked for anew with $what', async ({ options, filter }) => {
    // Each row changes one thing against the plain read that fills the cache. A variation missing
    // from the keys or the checks would show as "abcde" instead of "x".
    const { source, read } = setStage();
    await read();
    source.letters = 'x';
    expect(await read(options, filter)).toBe('x');
  });

  test('with synopses serve a reader without, who fetches the rest with synopses too', async () => {
    const { source, open, read } = setStage();
    // Only page 0 is fetched here. The plain reader takes it from the entry and fetches pages 1
    // and 2 with the flags of that entry, which makes three requests with the same flags.
    await open({ contentQueryFlags: ContentQueryFlags.ShortSynopsis }).next();
    await read();
    expect(source.flags).toEqual(Array(3).fill(ContentQueryFlags.ShortSynopsis));
  });

  test.each([
    { failingPage: 0, askedAgain: ['ab', 'cd', 'e'] },
    { failingPage: 2, askedAgain: ['e'] },
  ])('are kept up to a failed page $failingPage, which is asked for again', async ({ failingPage, askedAgain }) => {
    const { source, read } = setStage();
    source.failingPage = failingPage;
    await expect(read()).rejects.toBe(offline);
    // The array is replaced, so only requests after the failure are counted. After a failure of
    // page 2, "ab" and "cd" are still held and only "e" is missing; after one of page 0 nothing is
    // held.
    Object.assign(source, { failingPage: -1, requests: [] });
    expect([await read(), source.requests]).toEqual(['abcde', askedAgain]);
  });

  test('are dropped with their list, and by themselves once nobody reads it any more', async () => {
    const { catalog, source, read } = setStage();
    await read();
    source.letters = 'x';
    catalog.removeCachedContent([filterOf('films')]);
    expect(await read()).toBe('x');

    vi.advanceTimersByTime(5 * MINUTE_MS + 1);
    // Captured from here on, because removeCachedContent above has already caused the same log
    // line. Reading another list adds an entry, and that is when outdated ones are swept out.
    const readLog = captureLog();
    await read({}, { value: 'series' });
    expect(readLog()).toContain('Removing cache content films');
  });

  test('that were on their way during a refresh reach no later reader', async () => {
    const { catalog, source, read } = setStage('a');
    const previous = read();
    // Not awaited, so the first read is still under way when the source changes. It finishes with
    // "a" from the entry that it began with, while the next reader finds no entry.
    void catalog.refreshContents();
    source.letters = 'x';
    expect([await previous, await read()]).toEqual(['a', 'x']);
  });
});

describe('special content', () => {
  function setStage(...script: Parameters<typeof setCatalogStage>) {
    const stage = setCatalogStage(...script);
    const open = (value: string) => stage.catalog.getContent([filterOf(value, { isSpecial: true })], { pageSize: 2 });
    return { ...stage, open, read: (value: string) => lettersOf(open(value)) };
  }

  test.each([
    [SpecialFilter.WatchList, 'watchList', ProfileEvent.WatchListChange],
    [SpecialFilter.ContinueWatching, 'continueWatchingList', ProfileEvent.ContinueWatchingChange],
    [SpecialFilter.RecentlyWatchedChannels, 'recentlyWatchedChannels', ProfileEvent.RecentlyWatchedChannelsChange],
    [SpecialFilter.RecentlyRecorded, 'recentRecordings', ProfileEvent.RecentRecordingsChange],
    [SpecialFilter.FavoriteChannels, 'favoriteChannels', ProfileEvent.FavoriteChannelsChange],
  ])('%s follows the list of whichever profile is current', async (filter, list, change) => {
    const { customer, read } = setStage();
    const from = Object.assign(customer.currentProfile, { [list]: listOf('abc') });
    expect(await read(filter)).toBe('abc');

    const to = profileOf('child', { [list]: listOf('x') });
    customer.currentProfile = to;
    // The event must both drop the cached list and move the listener from the old profile to the
    // new one. The last expectation checks both ends: a change on the new profile is noticed, and
    // the old one has no listener left.
    customer.notify(CustomerEvent.ProfileChangeFinished, { from, to });
    expect(await read(filter)).toBe('x');

    Object.assign(to, { [list]: listOf('y') });
    to.notify(change);
    expect([await read(filter), from.hasListeners(change)]).toEqual(['y', false]);
  });

  test('goes on after the pages that are held, although its source can only begin at the first', async () => {
    const { open, read } = setStage({
      getOwned: ({ pageSize }) => createAsyncIteratorFromArray(listOf('abcde'), pageSize),
    });
    // Leaves "ab" in the cache, so the next reader needs its source from page 1 on. If the
    // source's first page were taken for page 1, the result would be "ababcde".
    await open(SpecialFilter.RentedAssets).next();
    expect(await read(SpecialFilter.RentedAssets)).toBe('abcde');
  });

  test('on now is read again for a new line-up', async () => {
    let onNow = '';
    const { catalog, read } = setStage({ getOnNow: () => createAsyncIteratorFromArray(listOf(onNow)) });
    // An empty list is cached like any other, so without the refresh the second read would still
    // give "".
    await read(SpecialFilter.OnNow);
    onNow = 'a';
    await catalog.refreshChannels();
    expect(await read(SpecialFilter.OnNow)).toBe('a');
  });

  test.each([
    { name: ConsentSlug.ConsentRecommendations, accepted: false, shown: '' },
    { name: ConsentSlug.ConsentRecommendations, accepted: false, isListed: false, shown: '' },
    { name: ConsentSlug.ConsentRecommendations, accepted: true, shown: 'vod' },
    { name: ConsentSlug.ConsentMarketing, accepted: false, shown: 'vod' },
  ])('recommends "$shown" with $name accepted: $accepted, listed: $isListed', async (consent) => {
    const { name, accepted, isListed = true, shown } = consent;
    const version = '1';
    const { read } = setStage({
      getRecommendations: async ({ sources }) => listOf(sources.join()),
      isFeatureSupported: () => true,
      // In the second row the consent isn't listed but its refusal is on record, and that still
      // hides the recommendations. In the last row nothing is known about the recommendations
      // consent, and a refused marketing consent doesn't count against it.
      getConsentList: async () => (isListed ? [{ name, version, isDefaultChecked: true } as ConsentDefinition] : []),
      getConsentInfoList: async () => [{ name, version, accepted }],
    });
    expect(await read(SpecialFilter.VODRecommendations)).toBe(shown);
  });

  test('of an unknown kind fails when it is read', async () => {
    // Opening must not throw; the error arrives as the rejection of the first next().
    const pages = setStage().open('Horoscope');
    await expect(pages.next()).rejects.toThrow('Special filter Horoscope is not supported!');
  });
});
