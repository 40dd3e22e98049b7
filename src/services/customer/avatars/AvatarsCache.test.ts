import { expect, test, vi } from 'vitest';
import type { Avatar } from '../../../model/account/Avatar';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { AvatarsCache } from './AvatarsCache';

const avatar = (url: string): Avatar => ({ id: url, url, isDefault: false });

function setUp(defaultUrl: string | undefined) {
  const { display } = bindFakePlatform();
  const prefetch = vi.spyOn(display, 'prefetchImage').mockImplementation(async (url) => {
    if (url.startsWith('broken')) throw new Error('The picture did not load');
  });
  bindFakeAdapters({
    getDefaultAvatar: () => (defaultUrl ? Promise.resolve(avatar(defaultUrl)) : Promise.reject(new Error('None'))),
    getPictureUrl: ({ picture, size }) => (picture?.url === 'foreign' ? '' : `${picture?.url}@${size?.width}`),
  });
  return { cache: new AvatarsCache(), prefetch };
}

test.each([
  { when: 'it loads', own: 'fox', standard: 'owl', shown: 'fox@80', downloads: 1 },
  { when: 'it has no address', own: '', standard: 'owl', shown: 'owl@80', downloads: 1 },
  { when: 'it cannot be resized', own: 'foreign', standard: 'owl', shown: 'owl@80', downloads: 1 },
  { when: 'it does not load', own: 'broken', standard: 'owl', shown: 'owl@80', downloads: 2 },
  { when: 'it is the broken default', own: 'broken', standard: 'broken', shown: '', downloads: 1 },
  { when: 'it does not load and there is no default', own: 'broken', standard: undefined, shown: '', downloads: 1 },
])('an avatar shows "$shown" when $when', async ({ own, standard, shown, downloads }) => {
  const { cache, prefetch } = setUp(standard);
  expect(await cache.getPictureUrl(avatar(own), 80)).toBe(shown);
  expect(prefetch).toHaveBeenCalledTimes(downloads);
});

test('a picture is downloaded once for each width, and again only after a failure', async () => {
  const { cache, prefetch } = setUp(undefined);
  prefetch.mockRejectedValueOnce(new Error('Offline'));
  expect(await cache.getPictureUrl(avatar('fox'), 80)).toBe('');

  const urls = await Promise.all([80, 80, 40].map((width) => cache.getPictureUrl(avatar('fox'), width)));
  expect(urls).toEqual(['fox@80', 'fox@80', 'fox@40']);
  expect(prefetch).toHaveBeenCalledTimes(3);
});
