/*
 * Runs AnonymousStorage, and the adapter on top of it, on a fake platform to pin down which
 * bookmarks and profile properties a guest keeps. Some checks read through a second
 * AnonymousStorage, which shares no fields with the first, so they show that the value was really
 * stored. The adapter tests go on to what callers get: the next episode and the items to continue.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { HOUR_MS } from '../../../core/time';
import { TitleType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { airingOf, episodeOf } from '../../../testing/mediaRecords';
import { AnonymousStorage } from './AnonymousStorage';
import { AnonymousVrx8Adapter } from './AnonymousVrx8Adapter';

const HOUR_S = 3600;

function titleOf(id: string, episode?: Episode | null): TitleObject {
  // Each title lasts 3600 seconds, so 300 or 400 is a place on the way and HOUR_S is the end.
  const metadata = Object.assign(new BaseMetadata(), { duration: HOUR_S });
  return Object.assign(new TitleObject(id, id, TitleType.VOD, undefined, episode), { metadata });
}

beforeEach(() => {
  bindFakePlatform();
  bindFakeAdapterContext();
  bindFakeMiddleware({ configuration: new Configuration(), language: { uiLanguage: 'he' } });
});

it('keeps the last film that a guest has begun, until it is over, also when changes overlap', async () => {
  const storage = new AnonymousStorage();
  const [first, second] = [titleOf('first'), titleOf('second')];
  // Both changes start before either has finished. The films are of one type, so the second must
  // still push out the first: 0 and 400 are expected, not 300 and 400.
  await Promise.all([storage.setBookmark(first, 300), storage.setBookmark(second, 400)]);
  expect(await Promise.all([first, second].map((film) => storage.getBookmark(film)))).toEqual([0, 400]);
  // Finishing a film that isn't the kept one must not take away the bookmark of the other.
  await storage.setBookmark(first, HOUR_S);
  expect(await new AnonymousStorage().getBookmark(second)).toBe(400);

  await storage.setBookmark(second, HOUR_S);
  expect(await storage.getBookmarks()).toEqual([]);
});

it('leads from an episode that is over to the next one', async () => {
  const adapter = new AnonymousVrx8Adapter();
  const episode = titleOf('episode', episodeOf().episode);
  const lastViewed = expect.any(Date);
  await adapter.setBookmark(episode, 300, 'series', false, 'next');
  expect(await adapter.getLastViewedEpisodes('series')).toMatchObject([{ mediaId: 'episode', progress: 300 }]);
  await adapter.setBookmark(episode, HOUR_S, 'series', true, 'next');
  // toEqual passes over a progress that is undefined, but would fail on a number there.
  expect(await adapter.getLastViewedEpisodes('series')).toEqual([
    { mediaId: 'episode', nextMediaId: 'next', lastViewed },
  ]);
});

it('proposes a guest to go on with a film, but not with a programme, which only keeps its place', async () => {
  const adapter = new AnonymousVrx8Adapter();
  const film = titleOf('film');
  const programme = airingOf(titleOf('news'), new Date(0), new Date(HOUR_MS));
  // Hands back the very objects made above, so the bookmark that the adapter puts on them can be
  // read below.
  vi.spyOn(adapter, 'getAssetById').mockImplementation(async (id) => (id === film.id ? film : programme));
  // The two are of different types, so the second bookmark doesn't push out the first.
  for (const media of [film, programme]) await adapter.setBookmark(media, 300);
  await adapter.getRecentlyWatchedItems(2);
  expect([film.bookmark, programme.bookmark, await adapter.getBookmark(programme)]).toEqual([300, 0, 300]);
});

it("begins in the language of the sign-in, and keeps the guest's own choice", async () => {
  const storage = new AnonymousStorage();
  expect(await storage.getProfileProperties()).toMatchObject({ uiLanguage: 'he', isPCEnabled: false });
  await storage.setProfileProperties({ uiLanguage: 'en' });
  expect(await new AnonymousStorage().getProfileProperties()).toMatchObject({ uiLanguage: 'en' });
});
