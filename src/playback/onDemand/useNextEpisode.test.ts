// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { act, renderHook } from '../../testing/render';
import { useNextEpisode } from './useNextEpisode';

// The two rows give the names before and after the refresh. Without the lazy check the listed
// episode shows at once and the refresh makes the first load. With it, mounting already makes load
// 1, and the refresh sets a new request object, which runs the effect again for load 2.
it.each([
  { isLazyEntitlementCheckEnabled: false, names: ['listed', 'load 1'] },
  { isLazyEntitlementCheckEnabled: true, names: ['load 1', 'load 2'] },
])('loads the next episode anew after its purchase: %o', async ({ names, ...configuration }) => {
  // Listed and loaded episodes share their id, so the name alone tells which of them the hook
  // answers.
  const episode = (id: string, name: string) => Object.assign(new TitleObject(id), { name });
  let loads = 0;
  bindFakeMiddleware({ configuration, catalog: { getEpisodeById: async (id) => episode(id, `load ${++loads}`) } });
  const episodes = [episode('1', 'seen'), episode('2', 'listed')];
  const { result } = renderHook(() => useNextEpisode({ episodes, currentEpisode: episodes[0] }));
  await act(async () => {});
  const before = result.current.nextEpisode?.name;
  await act(async () => result.current.refreshNextEpisode());
  expect([before, result.current.nextEpisode?.name]).toEqual(names);
});
