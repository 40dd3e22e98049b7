// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { SeriesType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { NONE } from '../../../model/media/none';
import { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { act, renderHook } from '../../../testing/render';
import { useEpisodes } from './useEpisodes';

const series = new SeriesObject('show', 'Harbour', new BaseMetadata(), SeriesType.Series);
let episodes: TitleObject[];

beforeEach(() => {
  bindFakePlatform();
  const catalog = Object.assign(new EventEmitter(), {
    getLastViewedEpisodes: async () => [],
    getSeriesEpisodesById: () => createAsyncIteratorFromArray(episodes),
  });
  bindFakeMiddleware({ catalog, configuration: {} } as never);
});

it.each([
  { what: 'whose seasons may still come', options: {}, held: [], isEmpty: false },
  { what: 'whose seasons can’t be had', options: { hasNoSeasons: true }, held: [], isEmpty: true },
  { what: 'without episodes', options: { series }, held: [], isEmpty: true },
  { what: 'with one', options: { series }, held: [numberedEpisode(1, 1)], isEmpty: false },
])('lists nothing, and waits for nothing, of a series $what: $isEmpty', async ({ options, held, isEmpty }) => {
  episodes = held;
  const { result } = renderHook(() => useEpisodes({ seasons: NONE, ...options }));
  expect(result.current.list.renderPlaceholder === undefined).toBe(options.hasNoSeasons === true);
  await act(async () => result.current.list.onItemsNeeded?.(1, 0));
  expect([result.current.isEmpty, result.current.list.renderPlaceholder === undefined]).toEqual([isEmpty, isEmpty]);
});
