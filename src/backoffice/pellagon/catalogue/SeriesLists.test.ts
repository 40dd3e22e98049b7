import { expect, it, vi } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { SeriesLists } from './SeriesLists';

it('knows the episode of this week also if those of the last one were read on this device', async () => {
  vi.useFakeTimers();
  const vodMedia = [{ id: 1 }];
  const lists = new SeriesLists({ ask: async () => ({ vodMedia: [...vodMedia] }) });
  const count = async () => (await lists.getEpisodes({ id: 'series', vendor: 'studio' })).length;
  expect(await count()).toBe(1);
  vodMedia.push({ id: 2 });
  expect(await count()).toBe(1);
  vi.setSystemTime(Date.now() + 7 * 24 * HOUR_MS);
  expect(await count()).toBe(2);
  vi.useRealTimers();
});
