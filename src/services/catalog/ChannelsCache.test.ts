import { describe, expect, test, vi } from 'vitest';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { Location } from '../../model/media/ChannelObject';
import { ProductType } from '../../model/media/mediaTypes';
import type { Product } from '../../model/media/Product';
import { EntitledProductObject } from '../../model/media/Product';
import { channelOf, hourOf, idsOf, profileOf, setCatalogStage } from '../../testing/catalogStage';
import { CustomerEvent } from '../customer/customerEvents';
import { CatalogEvent } from './catalogEvents';
import { followLineup } from './followLineup';

const offline = new MWError(MWErrorType.NetworkNoConnection);

function setStage(...[bo, settings]: Parameters<typeof setCatalogStage>) {
  const getChannels = vi.fn(async () => [channelOf('old')]);
  const stage = setCatalogStage({ getChannels, ...bo }, settings);
  const heard: string[] = [];
  stage.catalog.on(CatalogEvent.ChannelsListRefreshed, () => heard.push('refreshed'));
  stage.catalog.on(CatalogEvent.ChannelListRefreshError, () => heard.push('error'));
  function holdNextAnswer() {
    const { promise, delegate } = createDelegatedPromise<ChannelObject[]>();
    getChannels.mockReturnValueOnce(promise);
    return delegate;
  }
  return { ...stage, getChannels, heard, holdNextAnswer };
}

describe('the line-up', () => {
  test('comes from one request however many ask, with its look-ups', async () => {
    const { catalog, getChannels } = setStage();
    getChannels.mockResolvedValue([
      channelOf('9', { genres: ['Sport', 'Kids'] }),
      channelOf('100'),
      channelOf('10', { genres: ['Kids'] }),
    ]);
    const answers = await Promise.all([undefined, 'Kids', 'Opera'].map((genre) => catalog.getAllChannels({ genre })));

    expect(answers.map(idsOf)).toEqual([['9', '100', '10'], ['9', '10'], []]);
    expect(catalog.getSortedChannelsIds()).toEqual(['10', '100', '9']);
    expect(catalog.getChannelsGenres()).toEqual(['Sport', 'Kids']);
    expect(getChannels).toHaveBeenCalledOnce();
  });

  test.each([
    { isEnabled: true, url: 'udp://old' },
    { isEnabled: false, url: '' },
  ])('has the location "$url" when locations are enabled: $isEnabled', async ({ isEnabled, url }) => {
    const getChannelUrls = async () => new Map([['old', new Location('udp://old')]]);
    const { catalog } = setStage({ getChannelUrls }, { channelLocationsForAllAppsEnabled: isEnabled });
    expect((await catalog.getAllChannels())[0]?.getUrl()).toBe(url);
  });

  test('is in place when the favourites are refreshed, whose failure it survives', async () => {
    const { catalog, customer } = setStage();
    let wasInPlace = false;
    customer.currentProfile.refreshFavoriteChannels = async () => {
      wasInPlace = catalog.isChannelEntitled('old');
      throw offline;
    };
    expect([idsOf(await catalog.getAllChannels()), wasInPlace]).toEqual([['old'], true]);
  });

  test('is tried every 5 s while there is none, and every 360 minutes once there is', async () => {
    const { catalog, getChannels, heard } = setStage();
    getChannels.mockRejectedValue(offline);
    await expect(catalog.getAllChannels()).rejects.toBe(offline);
    expect(await catalog.getAllChannels()).toEqual([]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([getChannels.mock.calls.length, heard]).toEqual([3, ['error']]);

    getChannels.mockClear().mockResolvedValueOnce([channelOf('old')]);
    await vi.advanceTimersByTimeAsync(5000 + 720 * MINUTE_MS - 1);
    expect([getChannels.mock.calls.length, heard]).toEqual([2, ['error', 'refreshed', 'error']]);
    expect(idsOf(await catalog.getAllChannels())).toEqual(['old']);
    await vi.advanceTimersByTimeAsync(1);
    expect(getChannels).toHaveBeenCalledTimes(3);
  });

  test('answers at once during a timed refresh', async () => {
    const { catalog, holdNextAnswer } = setStage();
    await catalog.getAllChannels();
    const answer = holdNextAnswer();
    await vi.advanceTimersByTimeAsync(360 * MINUTE_MS);
    expect(idsOf(await catalog.getAllChannels())).toEqual(['old']);
    answer.resolve([channelOf('new')]);
    await vi.advanceTimersByTimeAsync(0);
    expect(idsOf(await catalog.getAllChannels())).toEqual(['new']);
  });

  test.each([
    { profile: 'parent', kept: ['old'] },
    { profile: 'child', kept: [] },
  ])('of the parent, reloaded in vain for the $profile, is $kept until the retry', async ({ profile, kept }) => {
    const { catalog, customer, getChannels } = setStage();
    await catalog.getAllChannels();
    customer.currentProfile = profileOf(profile);
    getChannels.mockRejectedValueOnce(offline).mockResolvedValue([channelOf('new')]);
    await expect(catalog.refreshChannels()).rejects.toBe(offline);
    expect(idsOf(await catalog.getAllChannels())).toEqual(kept);
    await vi.advanceTimersByTimeAsync(5000);
    expect(idsOf(await catalog.getAllChannels())).toEqual(['new']);
  });

  test('is loaded again when a device that was unregistered is back', async () => {
    const { catalog, customer, getChannels, heard } = setStage();
    getChannels.mockRejectedValue(new MWError(MWErrorType.DeviceUnregistered));
    await expect(catalog.getAllChannels()).rejects.toThrow();
    await expect(catalog.getAllChannels()).rejects.toThrow();
    expect(vi.getTimerCount()).toBe(0);

    getChannels.mockClear().mockResolvedValue([channelOf('old')]);
    customer.notify(CustomerEvent.DeviceRegistered);
    await vi.advanceTimersByTimeAsync(0);
    expect([getChannels.mock.calls.length, heard]).toEqual([1, ['refreshed']]);
  });

  test('that comes late does not replace a newer one, also for those who waited for it', async () => {
    const { catalog, getChannels, holdNextAnswer } = setStage();
    const late = holdNextAnswer();
    const waiting = catalog.getAllChannels();
    await vi.advanceTimersByTimeAsync(0);
    getChannels.mockResolvedValue([channelOf('cartoons')]);
    await catalog.refreshChannels();
    late.resolve([channelOf('adults')]);

    expect(idsOf(await waiting)).toEqual(['cartoons']);
    expect(vi.getTimerCount()).toBe(1);
  });

  test('that comes after the sign-out is dropped, and nothing is asked any more', async () => {
    const { catalog, getChannels, holdNextAnswer } = setStage();
    const late = holdNextAnswer();
    const waiting = catalog.getAllChannels();
    await vi.advanceTimersByTimeAsync(0);
    catalog.uninitialize();
    late.resolve([channelOf('old')]);
    await Promise.all([waiting, catalog.refreshChannels()]);

    expect([catalog.hasChannels(), vi.getTimerCount(), getChannels.mock.calls.length]).toEqual([false, 0, 1]);
  });
});

test('the channel of an event from outside the line-up is fetched once, and is not entitled', async () => {
  const events = ['old', 'other', 'other', ''].map((channelId) => hourOf('event', { channelId }));
  const getChannelsByIds = vi.fn(async () => [channelOf('other')]).mockRejectedValueOnce(offline);
  const { catalog } = setStage({ getMediaByIds: async () => events, getChannelsByIds });
  await catalog.getAllChannels();
  expect(await catalog.getMediaByIds([])).toBe(events);
  await catalog.getMediaByIds([]);
  expect([catalog.getChannelById('other')?.id, catalog.isChannelEntitled('other')]).toEqual(['other', false]);

  await catalog.getMediaByIds([]);
  expect(getChannelsByIds.mock.calls).toEqual([[['other']], [['other']]]);
});

describe('the entitled products', () => {
  const holding = (id: string, mediaId = id, type = ProductType.Subscription) =>
    new EntitledProductObject({ id, type } as Product, [channelOf(mediaId)]);

  test('come with the line-up, one record for each product, and outlive a failed refresh', async () => {
    const records = [holding('sport', 'a'), holding('film', 'b', ProductType.TransactionRent), holding('sport', 'c')];
    const getEntitledProducts = vi.fn().mockResolvedValueOnce(records).mockRejectedValue(offline);
    const { catalog } = setStage({ getEntitledProducts });
    await catalog.getAllChannels();
    await expect(catalog.refreshChannels()).rejects.toBe(offline);

    const held = Array.from(catalog.entitledProducts.products, ([id, { media }]) => [id, ...idsOf(media)]);
    expect(held).toEqual([
      ['sport', 'a', 'c'],
      ['film', 'b'],
    ]);
  });

  test('follow what was booked elsewhere, without another line-up where the channels are the same', async () => {
    const getEntitledProducts = vi.fn(async () => [holding('booked')]).mockResolvedValueOnce([]);
    const { catalog, heard } = setStage({ getEntitledProducts });
    await catalog.getAllChannels();
    heard.length = 0;
    await followLineup();
    expect([[...catalog.entitledProducts.products.keys()], heard]).toEqual([['booked'], []]);
  });

  test('are not taken back by a late answer', async () => {
    const late = createDelegatedPromise<EntitledProductObject[]>();
    const getEntitledProducts = vi.fn(async () => [holding('bought')]).mockReturnValueOnce(late.promise);
    const { catalog } = setStage({ getEntitledProducts });
    const first = catalog.refreshProducts();
    await catalog.refreshProducts();
    late.delegate.resolve([]);
    await first;
    expect(catalog.entitledProducts.products.has('bought')).toBe(true);
  });
});
