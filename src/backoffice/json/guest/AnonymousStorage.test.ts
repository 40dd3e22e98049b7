import { beforeEach, expect, it } from 'vitest';
import { TitleType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { episodeOf } from '../../../testing/mediaRecords';
import { AnonymousStorage } from './AnonymousStorage';

const HOUR_S = 3600;

function titleOf(id: string, episode?: Episode | null): TitleObject {
  const metadata = Object.assign(new BaseMetadata(), { duration: HOUR_S });
  return Object.assign(new TitleObject(id, id, TitleType.VOD, undefined, episode), { metadata });
}

beforeEach(() => {
  bindFakePlatform();
  bindFakeAdapterContext();
  bindFakeMiddleware({ configuration: { completelyWatchedPercentage: 95 }, language: { uiLanguage: 'he' } });
});

it('keeps the last film that a guest has begun, until it is over, also when changes overlap', async () => {
  const storage = new AnonymousStorage();
  const [first, second] = [titleOf('first'), titleOf('second')];
  await Promise.all([storage.setBookmark(first, 300), storage.setBookmark(second, 400)]);
  expect(await Promise.all([first, second].map((film) => storage.getBookmark(film)))).toEqual([0, 400]);
  await storage.setBookmark(first, HOUR_S);
  expect(await new AnonymousStorage().getBookmark(second)).toBe(400);

  await storage.setBookmark(second, HOUR_S);
  expect(await storage.getBookmarks()).toEqual([]);
});

it('remembers an episode that is over, because it leads to the next one', async () => {
  const storage = new AnonymousStorage();
  await storage.setBookmark(titleOf('episode', episodeOf().episode), HOUR_S);
  expect(await storage.getBookmarks()).toMatchObject([{ seriesId: 'series', isViewedCompletely: true }]);
});

it("begins in the language of the sign-in, and keeps the guest's own choice", async () => {
  const storage = new AnonymousStorage();
  expect(await storage.getProfileProperties()).toMatchObject({ uiLanguage: 'he', isPCEnabled: false });
  await storage.setProfileProperties({ uiLanguage: 'en' });
  expect(await new AnonymousStorage().getProfileProperties()).toMatchObject({ uiLanguage: 'en' });
});
