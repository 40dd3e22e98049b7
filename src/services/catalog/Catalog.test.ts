/*
 * Checks the catalog through its public methods, with a back office whose answers each test
 * supplies to `setCatalogStage`. The tests follow what the catalog remembers between calls:
 * channels, guide events, owned titles and the channel last played, and how a purchase, a change
 * of language or profile, or a failure alters them. Many results are compared by identity or after
 * a second read, because the point is often whether a held object was updated or replaced. Work
 * that the catalog leaves for later is let run by advancing the timers.
 */
import { describe, expect, test, vi } from 'vitest';
import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { createAsyncIteratorFromArray, fetchWholeGeneratorContent } from '../../core/pages';
import { HOUR_MS } from '../../core/time';
import { SpecialFilter } from '../../model/catalog/ContentFilter';
import { PurchaseMethod } from '../../model/commerce/paymentTypes';
import { Cta } from '../../model/media/Cta';
import type { MediaObject } from '../../model/media/MediaObject';
import { MediaType } from '../../model/media/mediaTypes';
import { Credits } from '../../model/media/metadata';
import { ProductObject } from '../../model/media/ProductObject';
import { TitleObject } from '../../model/media/TitleObject';
import { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import { Picture, PictureMode, PictureType } from '../../model/pictures/Picture';
import { channelOf, filterOf, hourOf, idsOf, NOON_MS, profileOf, setCatalogStage } from '../../testing/catalogStage';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { CustomerEvent } from '../customer/customerEvents';
import { ChannelListType } from '../profile/channelList';
import { CacheType, CatalogEvent } from './catalogEvents';

/**
 * One shared instance, so that `toBe` can show that a failure is passed on as it is and not
 * wrapped.
 */
const offline = new MWError(MWErrorType.NetworkNoConnection);
const noon = { startTime: new Date(NOON_MS), endTime: new Date(NOON_MS + HOUR_MS) };

describe('the channels of a profile', () => {
  const lineup = [channelOf('a', { isSubscribed: false }), channelOf('b'), channelOf('c', { genres: ['Kids'] })];
  const getChannels = async () => lineup;
  // The default is evaluated if the lineup has no first entry; it throws, and it also rids the
  // type of `undefined`.
  const [unsubscribed = expect.unreachable()] = lineup;

  // With nothing but an unsubscribed channel, the subscribed list is empty and does not fall back
  // to the whole lineup. The favourite `b` is put on the profile by `refreshFavoriteChannels`, so
  // that has to run before the list is read.
  test.each([
    { list: { type: ChannelListType.All }, ids: ['a', 'b', 'c'] },
    { list: { type: ChannelListType.Subscribed }, ids: ['b', 'c'] },
    { list: { type: ChannelListType.Subscribed }, channels: [unsubscribed], ids: [] },
    { list: { type: ChannelListType.Genres, genre: 'Kids' }, ids: ['c'] },
    { list: { type: ChannelListType.Favorites }, ids: ['b'] },
  ])('are $ids with the list $list.type', async ({ list, channels = lineup, ids }) => {
    const { catalog, customer } = setCatalogStage({ getChannels: async () => channels });
    customer.currentProfile = profileOf('parent', {
      getCurrentChannelList: async () => list,
      refreshFavoriteChannels: async () =>
        void Object.assign(customer.currentProfile, { favoriteChannels: [lineup[1]] }),
    });
    expect(idsOf(await catalog.getChannels())).toEqual(ids);
  });

  // The subscribed list is current in each row. `a` is not in it, yet having been played last is
  // enough. When neither the played channel nor the default exists, the start is `b`, the first
  // one of that list.
  test.each([
    { played: 'a', defaultChannelID: 'c', start: 'a' },
    { played: 'gone', defaultChannelID: 'c', start: 'c' },
    { played: 'gone', defaultChannelID: 'gone too', start: 'b' },
  ])('start on $start after $played, with the default $defaultChannelID', async ({ played, start, ...settings }) => {
    const { catalog, customer } = setCatalogStage({ getChannels }, settings);
    customer.currentProfile.getCurrentChannelList = async () => ({ type: ChannelListType.Subscribed });
    await catalog.setLastPlayedChannelId(played);
    expect((await catalog.getLastPlayedChannel()).id).toBe(start);
  });

  test('start on a forced default after each change of profile, until one has been played', async () => {
    const { catalog, customer } = setCatalogStage(
      { getChannels },
      { forceDefaultChannel: true, defaultChannelID: 'c' },
    );
    // Not awaited yet, so that the change of profile falls while the channel is being stored. What
    // was played before the change must not beat the forced default.
    const stored = catalog.setLastPlayedChannelId('b');
    customer.notify(CustomerEvent.ProfileChangeFinished, { from: null, to: customer.currentProfile });
    await stored;
    expect((await catalog.getLastPlayedChannel()).id).toBe('c');
    // Played after the change, so from here on `b` counts again.
    await catalog.setLastPlayedChannelId('b');
    expect((await catalog.getLastPlayedChannel()).id).toBe('b');
  });

  test('give nothing to start on when there are none', async () => {
    const { catalog } = setCatalogStage({ getChannels: async () => [] });
    // A caller gets an error of its own type here and never an undefined channel.
    await expect(catalog.getLastPlayedChannel()).rejects.toMatchObject({
      type: MWErrorType.PlaybackNoChannelsAvailable,
    });
  });
});

describe('the guide', () => {
  const [first, second] = [hourOf('12'), hourOf('13', {}, NOON_MS + HOUR_MS)];
  // The third event begins two hours after the second, which leaves the gap that the next test
  // needs.
  const schedule = async () => new Map([['news', [first, second, hourOf('15', {}, NOON_MS + 3 * HOUR_MS)]]]);

  test('gives the neighbours of an event, but none across a gap or on an unknown channel', async () => {
    const { catalog } = setCatalogStage({ getEPG: schedule });
    await catalog.getAllChannels();
    expect(idsOf([await catalog.getNextEvent(first), await catalog.getPreviousEvent(second)])).toEqual(['13', '12']);
    // The event at 15 is later on the same channel, but it does not follow directly and so is no
    // neighbour.
    await expect(catalog.getNextEvent(second)).rejects.toMatchObject({ type: MWErrorType.EPGEventNotFound });
    await expect(catalog.getNextEvent(hourOf('', { channelId: 'x' }))).rejects.toThrow('No channel with id x');
  });

  test('is refreshed for its first reader, after the channels, and only in the part that is named', async () => {
    const getEPG = vi.fn((_: GuideRequest) => schedule());
    // The first request for channels fails and later ones succeed.
    const getChannels = vi.fn(async () => [channelOf('news'), channelOf('sport')]).mockRejectedValueOnce(offline);
    const { catalog } = setCatalogStage({ getEPG, getChannels });
    const part = { cacheType: CacheType.EPG, channels: [channelOf('news')], ...noon } as const;
    // The channels are refreshed first, and their failure ends the call before the guide is asked
    // for.
    await expect(catalog.refreshCache(CacheType.Channels, part)).rejects.toBe(offline);
    expect(getEPG).not.toHaveBeenCalled();

    // The guide is named before the channels and once more as a whole; neither changes the
    // outcome. Refreshing it does not load anything yet, as the next line shows.
    await catalog.refreshCache(part, CacheType.EPG, CacheType.Channels);
    expect(getEPG).not.toHaveBeenCalled();
    // Even a read for no channels counts as the first reader and sets off the refresh that was put
    // off.
    await catalog.getEPG({ ...part, channels: [] });
    await vi.advanceTimersByTimeAsync(0);
    // One request, for `news` alone, though `sport` is in the lineup as well.
    expect(getEPG.mock.calls.map(([{ channels }]) => idsOf(channels))).toEqual([['news']]);
    // The cache holds the very object that the back office answered, which later tests use to
    // change a cached event from outside.
    expect(catalog.getEpgCacheEventById('12', 'news')).toBe(first);
  });

  test('is loaded anew after a change of language, and says so', async () => {
    const { catalog } = setCatalogStage({ getEPG: schedule });
    const onLoaded = vi.fn();
    // Listens from before the first read, so the single call expected at the end counts for the
    // whole test.
    catalog.on(CatalogEvent.EPGFullyInitialized, onLoaded);
    await catalog.getCurrentEvent(channelOf('news'));
    await catalog.onUILanguageChange();
    // The old texts are gone at once, not just when the new ones arrive.
    expect(catalog.getEpgCacheEventById('12', 'news')).toBeNull();

    // Starts the loading in the background. Its promise is not awaited, since the timers have to
    // be advanced for the work to go on.
    void catalog.unblockIdleActions();
    await vi.advanceTimersByTimeAsync(1000);
    expect(onLoaded).toHaveBeenCalledOnce();
  });

  test('adds to an event that is read for itself what it has learnt, and leaves the rest as it was answered', async () => {
    const products = [new ProductObject('ticket')];
    // Changes the event that `schedule` hands out, so the guide will know these facts while the
    // single answers below do not.
    Object.assign(first, {
      isRecorded: true,
      isPPV: true,
      products,
      customProperties: { isNetworkRecordingAllowed: true },
    });
    // A new object for each answer, so that facts added to one cannot turn up in the next.
    const whole = () => hourOf('12', { title: new TitleObject('film', 'Whole') });
    const { catalog } = setCatalogStage({
      getEPG: schedule,
      getEventById: async () => whole(),
      getContent: () => createAsyncIteratorFromArray([whole()]),
    });
    const learnt = { isRecorded: true, isPPV: true, products, customProperties: { isNetworkRecordingAllowed: true } };
    // The guide has not been read yet, so there is nothing to add and the answer comes through
    // unchanged.
    expect(await catalog.getEventById('12')).toMatchObject({ isRecorded: false, title: { name: 'Whole' } });

    await catalog.getCurrentEvent(channelOf('news'));
    const [listed] = await fetchWholeGeneratorContent(catalog.getContent([filterOf('films')], { pageSize: 5 }));
    for (const event of [await catalog.getEventById('12'), listed]) {
      expect(event).toMatchObject({ ...learnt, title: { name: 'Whole' } });
    }
    // `listed` is from the first reading. After the second it shows the new flag, so a flag that
    // was added once does not stick.
    first.isRecorded = false;
    await fetchWholeGeneratorContent(catalog.getContent([filterOf('films')], { pageSize: 5 }));
    expect(listed).toMatchObject({ isRecorded: false });
    // Facts go from the guide to the answered event and not back: the cached title is still empty.
    expect(catalog.getEpgCacheEventById('12', 'news')?.title.name).toBe('');
  });

  test('announces the recorded flags that changed, and nothing after a failure', async () => {
    const flags = new Map(Object.entries({ changed: true, same: false }));
    const { catalog } = setCatalogStage({ getIsRecorded: vi.fn(async () => flags).mockRejectedValueOnce(offline) });
    const heard: string[][] = [];
    catalog.on(CatalogEvent.EventsIsRecordedUpdated, (events) => heard.push(idsOf(events)));
    const events = [hourOf('changed'), hourOf('same'), hourOf('unanswered', { isRecorded: true })];
    // Round one fails without rejecting and tells nothing. Round two sets `changed` to true and
    // announces it. Round three finds no difference and announces an empty list.
    for (let round = 0; round < 3; round++) await catalog.updateEventsIsRecorded(events);

    expect(heard).toEqual([['changed'], []]);
    // An event that the answer leaves out keeps the flag it had.
    expect(events.map(({ isRecorded }) => isRecorded)).toEqual([true, false, true]);
  });
});

describe('a purchase', () => {
  test('shows among the owned titles, also after the listeners were cleared and when the channels fail', async () => {
    const owned: MediaObject[] = [];
    const { catalog } = setCatalogStage({
      getOwned: () => createAsyncIteratorFromArray(owned),
      getChannels: () => Promise.reject(offline),
      purchase: async () => {
        owned.push(new TitleObject('film'));
        return { productId: 'film', needToRefreshChannels: true };
      },
    });
    const filters = [filterOf(SpecialFilter.BoughtAssets, { isSpecial: true })];
    const readOwned = () => fetchWholeGeneratorContent(catalog.getContent(filters, { pageSize: 5 }));
    // Read while nothing is owned, so that a remembered empty list would show up as a failure
    // after the purchase.
    await readOwned();
    // Removes the listeners from outside. Refreshing the owned titles must not depend on one of
    // them, so the test's own listener is added afterwards.
    catalog.clear();
    const onOwned = vi.fn();
    catalog.on(CatalogEvent.OwnedAssetsChanged, onOwned);

    // The error is about the channels; the purchase itself has gone through. The cause is kept in
    // `underlyingError`, and the owned titles are announced in spite of it.
    await expect(catalog.purchase(PurchaseMethod.Billing, { productId: 'film' })).rejects.toMatchObject({
      type: MWErrorType.RefreshChannelListFailed,
      underlyingError: offline,
    });
    expect(onOwned).toHaveBeenCalledOnce();
    expect(idsOf(await readOwned())).toEqual(['film']);
  });

  test('of a pay-per-view event shows in the guide, which then has its products read again', async () => {
    const match = hourOf('match', { isPPV: true });
    // Another object with the same id as the one in the guide. Its products have to reach `match`,
    // and the purchase below names yet a third object.
    const bought = hourOf('match', { isPPV: true, products: [new ProductObject('ticket')] });
    const channel = channelOf('news', { isPPV: true });
    const getPPVEventsState = vi.fn(async () => [{ id: 'match', products: [] }]);
    const { catalog } = setCatalogStage({
      getChannels: async () => [channel],
      getEPG: async () => new Map([['news', [match]]]),
      purchase: async () => ({ productId: 'ticket', result: bought }),
      getPPVEventsState,
    });
    await catalog.getAllChannels();
    await catalog.getCurrentEvent(channel);
    // Lets the first reading of the products finish before the listeners are added, so that what
    // is heard comes from the purchase.
    await vi.advanceTimersByTimeAsync(1000);
    const heard: unknown[] = [];
    // Stores the products as they are at this moment; the reading that follows answers with an
    // empty list.
    catalog.on(CatalogEvent.OwnedAssetsChanged, () => heard.push(match.products));
    catalog.on(CatalogEvent.PPVEventsStateRefreshedInEPG, ([event]) => heard.push(event === match));

    await catalog.purchase(PurchaseMethod.Billing, { productId: 'ticket', media: hourOf('match', { isPPV: true }) });
    await vi.advanceTimersByTimeAsync(1000);
    // Two readings: one after the guide was loaded and one after the purchase. The owned titles
    // are told first, with the products already in the guide, and then the refreshed event, which
    // is still the cached object.
    expect([getPPVEventsState.mock.calls.length, heard]).toEqual([2, [bought.products, true]]);
  });
});

test('a change of parental control is told once, and a forced one only when the new channels are there', async () => {
  const getChannels = vi.fn(async () => [channelOf('cartoons')]).mockRejectedValueOnce(offline);
  const { catalog, customer } = setCatalogStage({ getChannels });
  catalog.addCustomerEventListeners(customer);
  const hadChannels: boolean[] = [];
  catalog.on(CatalogEvent.PCSettingsChanged, () => hadChannels.push(catalog.hasChannels()));
  // The unforced change is told while there are no channels. The first forced one fails to load
  // them and stays untold; the second succeeds and is told with the channels in place.
  for (const forceRefresh of [false, true, true]) {
    customer.notify(CustomerEvent.PCSettingsChanged, { pcChangeStatus: PCChangeStatus.NeedChange, forceRefresh });
    await vi.advanceTimersByTimeAsync(0);
  }
  expect(hadChannels).toEqual([false, true]);
});

test('a bookmark shows before the back office has it, and stays when that fails', async () => {
  const { catalog } = setCatalogStage({ setBookmark: () => Promise.reject(offline) });
  const onUpdated = vi.fn();
  catalog.on(CatalogEvent.BookmarkUpdated, onUpdated);
  const media = new TitleObject('film');
  const stored = catalog.setBookmark(media, 90);
  // Checked before anything is awaited, so the update has to be sent within the call itself.
  expect(onUpdated).toHaveBeenCalledWith({ media, bookmark: 90 });
  await expect(stored).rejects.toBe(offline);
  expect(media.bookmark).toBe(90);
});

// The catalog narrows down what the back office found. `S2` stays for its long name `Space`,
// whatever the case, while `Crisp` has the phrase only at its end. A trailing blank is part of the
// phrase, and no name here goes on that way.
test.each([
  { phrase: 'sp', found: ['SPORT', 'S2'] },
  { phrase: 'sp ', found: [] },
])('a search for "$phrase" keeps the channels $found, and knows those of its events', async ({ phrase, found }) => {
  const channels = [channelOf('SPORT'), channelOf('S2', { longName: 'Space' }), channelOf('Crisp')];
  const { catalog } = setCatalogStage({
    search: () => ({ channel: Promise.resolve(channels), epgNow: Promise.resolve([hourOf('event')]) }),
    getChannelsByIds: async (ids) => ids.map((id) => channelOf(id)),
  });
  const result = catalog.search({ phrase, sources: [] });
  expect([idsOf(await result.channel), idsOf(await result.epgNow)]).toEqual([found, ['event']]);
  // `news` is not among the channels found. It is the event's channel and had to be fetched by its
  // id.
  expect(catalog.getChannelById('news')).toBeDefined();
});

describe('the picture', () => {
  const pictures = [new Picture('poster', 'poster', 20, 30), new Picture('still', 'still', 16, 9)];
  const download = { getType: () => MediaType.Download, getImageURISource: () => ({ uri: 'data:thumbnail' }) };

  // The size asked for is that of the still, yet a title gets the poster, the type configured for
  // it. A menu item gets the still. The actor's address comes back without the adapter's mark, and
  // a download answers with its own image.
  test.each([
    { of: 'a title', media: Object.assign(new TitleObject(), { pictures }), url: 'scaled poster' },
    { of: 'a title without any', media: new TitleObject(), url: '' },
    { of: 'a call to action', media: Object.assign(new Cta(), { pictures }), url: 'scaled poster' },
    { of: 'a menu item', media: { pictures }, url: 'scaled still' },
    { of: 'an actor', media: Object.assign(new Credits('A', 'B'), { pictures }), url: 'poster' },
    { of: 'a download', media: Object.assign(new TitleObject(), download), url: 'data:thumbnail' },
  ])('of $of is "$url"', ({ media, url }) => {
    // The prefix shows whether an address has passed through the adapter.
    const { catalog } = setCatalogStage({ getPictureUrl: ({ picture }) => `scaled ${picture?.url}` });
    bindFakeModelContext({
      configuration: { getPictureTypes: (type) => (type === MediaType.Title ? ['poster'] : []) },
    });
    const size = { width: 16, height: 9 };
    expect(catalog.getPictureUrl({ media, type: PictureType.Vertical, size, mode: PictureMode.FIT })).toBe(url);
  });
});
