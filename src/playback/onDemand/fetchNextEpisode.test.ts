import { expect, it } from 'vitest';
import { SeriesType } from '../../model/media/mediaTypes';
import { BaseMetadata } from '../../model/media/metadata';
import { SeriesObject } from '../../model/media/SeriesObject';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { numberedEpisode } from '../../testing/mediaRecords';
import { fetchNextEpisode } from './fetchNextEpisode';

const numbers = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, index) => first + index);

it.each([
  { after: [1, 1], next: 's1e2', pages: ['s1/0'] },
  { after: [1, 20], next: 's1e21', pages: ['s1/0', 's1/1'] },
  { after: [1, 990], next: 's1e991', pages: ['s1/49'] },
  // The season lacks the first 30 numbers.
  { after: [4, 45], next: 's4e46', pages: ['s4/2', 's4/0'] },
  { after: [1, 1000], next: 's3e1', pages: ['s1/49', 's1/50', 's2/0', 's3/0'] },
  { after: [4, 60], next: undefined, pages: ['s4/2', 's4/0', 's4/1'] },
  { after: [5, 1], next: undefined, pages: ['s5/0'] },
])('after season and episode $after comes $next', async ({ after: [season = 0, number = 0], next, pages }) => {
  const seasons = new Map([
    ['s1', numbers(1, 1000)],
    ['s2', []],
    ['s3', numbers(1, 2)],
    ['s4', numbers(31, 60)],
  ]);
  const read: string[] = [];
  bindFakeMiddleware({
    catalog: {
      getSeriesSeasonsById: async () =>
        [...seasons.keys()].map((id) => new SeriesObject(id, id, new BaseMetadata(), SeriesType.Season)),
      async *getSeasonEpisodesById(id, { pageNumber = 0, pageSize }) {
        const own = seasons.get(id) ?? [];
        for (let page = pageNumber; ; page++) {
          read.push(`${id}/${page}`);
          const items = own
            .slice(page * pageSize, (page + 1) * pageSize)
            .map((each) => numberedEpisode(Number(id[1]), each));
          if (items.length < pageSize) return items;
          yield items;
        }
      },
    },
  });
  expect((await fetchNextEpisode(numberedEpisode(season, number)))?.id).toBe(next);
  expect(read).toEqual(pages);
});
