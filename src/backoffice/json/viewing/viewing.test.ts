import { describe, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { MWErrorType } from '../../../core/errorTypes';
import { ProfileType } from '../../../model/account/profile';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { airingOf, episodeOf } from '../../../testing/mediaRecords';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';

const film = (number: number) => new TitleObject(`film-${number}`);
const show = (number: number) =>
  Object.assign(new TitleObject(`show-${number}`), { customProperties: { assetType: 'show' } });
const idsOf = (list: readonly MediaObject[]) => list.map(({ id }) => id);

describe('at the local operator', () => {
  it('keeps an episode as its series and a trailer as its film, for one profile only', async () => {
    const { adapter, control, profile } = await signedInAtOperator(DEMO_ACCOUNTS.family);
    const episode = episodeOf({ seriesId: 'series-1' });
    const trailer = Object.assign(new TitleObject('trailer'), {
      isTrailer: true,
      parentId: 'film-2',
      customProperties: { assetType: 'trailer' },
    });
    for (const media of [show(1), episode, trailer, airingOf(episodeOf({ seriesId: 'series-2' }))]) {
      await adapter.addMediaToWatchList(profile, media);
    }
    await expect(adapter.addMediaToWatchList(profile, new ChannelObject('channel-1', '', '', 1))).rejects.toMatchObject(
      {
        type: MWErrorType.InvalidParameter,
      },
    );
    expect(idsOf(await adapter.getWatchList(profile))).toEqual(['series-2', 'film-2', 'series-1', 'show-1']);
    expect(await adapter.getWatchList((await adapter.getProfiles())[1] ?? profile)).toEqual([]);

    await adapter.removeMediaFromWatchList(profile, [episode, airingOf(episode), trailer]);
    expect(await control.fetchRequests({ service: 'all', endpoint: 'removeMediaFromWatchList' })).toHaveLength(2);
    expect(idsOf(await adapter.getWatchList(profile, { noCache: true }))).toEqual(['series-2', 'show-1']);
  });

  it('removes all others when one of many fails', async () => {
    const { adapter, control, profile } = await signedInAtOperator(DEMO_ACCOUNTS.family);
    const films = Array.from({ length: 12 }, (_, index) => film(index + 1));
    for (const media of films) await adapter.addMediaToWatchList(profile, media);
    const trouble = { kind: 'status', status: 400, service: 'vieweractivity' } as const;
    await control.cause({ ...trouble, endpoint: 'removeMediaFromWatchList', times: 1 });
    await expect(adapter.removeMediaFromWatchList(profile, films)).rejects.toThrow();
    expect(await adapter.getWatchList(profile, { noCache: true })).toHaveLength(1);
  });

  it('ends with the last change of a favourite or a bookmark, though the first was slow', async () => {
    const { adapter, control, profile } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
    for (const endpoint of ['addFavoriteChannel', 'setBookmark'] as const) {
      await control.cause({ kind: 'slow', delayMs: 200, service: 'vieweractivity', endpoint, times: 1 });
    }
    await Promise.all([
      adapter.addFavoriteChannel(profile, 'channel-1'),
      adapter.removeFavoriteChannel(profile, 'channel-1'),
      adapter.setBookmark(film(1), 100),
      adapter.setBookmark(film(1), 200.9),
    ]);
    await adapter.addFavoriteChannel(profile, 'channel-2');
    expect(await adapter.getFavoriteChannels(profile)).toEqual(['channel-2']);
    expect(await adapter.getBookmark(film(1))).toBe(200);
    await adapter.deleteBookmark(film(1));
    expect(await adapter.getBookmark(film(1))).toBe(0);
  });

  it('goes on with films before episodes, the latest first, but not with what was barely begun or finished', async () => {
    const { adapter } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
    const [first, second] = [new TitleObject('series-1-s1-e1'), new TitleObject('series-1-s1-e2')];
    for (const number of [1, 2, 3, 4]) await adapter.setBookmark(film(number), 1800);
    await adapter.setBookmark(film(5), 1);
    await adapter.setBookmark(film(6), 100_000);
    await adapter.setBookmark(first, 100_000, 'series-1', true, second.id);
    await adapter.setBookmark(second, 600, 'series-1', false);
    await adapter.removeAssetFromContinueWatching(film(4));

    expect(await adapter.getContinueWatching({ maxRequested: 50, vods: 2, series: 5, events: 5 })).toMatchObject([
      { id: 'film-3', bookmark: 1800 },
      { id: 'film-2' },
      { id: second.id, bookmark: 600 },
    ]);
    const removed = film(4);
    await adapter.updateBookmark(removed);
    expect(removed.bookmark).toBe(1800);
    expect(await adapter.getLastViewedEpisodes('series-1')).toEqual([
      { mediaId: first.id, nextMediaId: second.id, lastViewed: expect.any(Date) },
      { mediaId: second.id, progress: 600, lastViewed: expect.any(Date) },
    ]);
  });
});

describe('a long watch list', () => {
  const profile = { id: 'p', name: '', type: ProfileType.Main };
  const page = (length: number, totalElements?: number) => {
    const content = Array.from({ length }, (_, index) => ({ assetMetadata: { uid: `${index}`, assetType: 'movie' } }));
    return jsonResponse({ content, totalElements });
  };

  it.each([
    { total: 100, length: 100, requests: 1 },
    { total: 101, length: 101, requests: 2 },
    { total: undefined, length: 101, requests: 2 },
  ])('takes $requests requests when it names $total entries', async ({ total, length, requests }) => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on('page=1', page(100, total)).on('page=2', page(1, total));
    expect(await adapter.getWatchList(profile)).toHaveLength(length);
    expect(http.requestsTo('relations')).toHaveLength(requests);
  });

  it.each([
    ['fails', jsonResponse({}, 500)],
    ['has no list', jsonResponse({ totalElements: 101 })],
  ])('is not answered in part when its second page %s', async (_, answer) => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on('page=1', page(100, 101)).on('page=2', answer);
    await expect(adapter.getWatchList(profile)).rejects.toMatchObject({ type: MWErrorType.BOBadResponse });
  });
});
