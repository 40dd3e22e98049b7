// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { SeriesType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { idlePlayers } from '../../../testing/idlePlayers';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { act, renderHook, waitFor } from '../../../testing/render';
import type { DetailsData } from '../Details';
import { useShownEpisode } from './useShownEpisode';

const seasonOf = (number: number) => new SeriesObject(`s${number}`, '', new BaseMetadata(), SeriesType.Season, number);
const series = Object.assign(new SeriesObject('show', 'Harbour', new BaseMetadata(), SeriesType.Series), {
  seasons: [1, 2, 3, 4].map(seasonOf),
});

/** Lets the catalogue answer with the episodes of a season. */
let release: Map<string, () => void>;
/** What the catalogue was asked to tell of single episodes, and is still thinking about. */
let titles: Map<string, (title: TitleObject) => void>;

beforeEach(() => {
  bindFakePlatform();
  release = new Map();
  titles = new Map();
  const catalog = Object.assign(new EventEmitter(), {
    getTitleById: (id: string) => new Promise<TitleObject>((resolve) => titles.set(id, resolve)),
    getLastViewedEpisodes: async () => [],
    async *getSeasonEpisodesById(id: string) {
      await new Promise<void>((resolve) => release.set(id, resolve));
      return id === 's4' ? [] : [1, 2, 3].map((number) => numberedEpisode(Number(id.slice(1)), number));
    },
  });
  bindFakeMiddleware({
    catalog,
    customer: {},
    players: idlePlayers,
    pvr: new EventEmitter(),
    configuration: {},
  } as never);
});

function open(recommendedEpisode: DetailsData['recommendedEpisode'], selectedSeasonId?: string) {
  const data: DetailsData = { media: series, isWhole: true, isMissing: false, recommendations: [], series };
  const { result } = renderHook((props) => useShownEpisode(props), {
    initialProps: {
      media: series,
      data: { ...data, recommendedEpisode },
      params: { selectedSeasonId, contentLocation: '' },
    },
  });
  act(() => result.current.episodes.need(1));
  return { result, getShownId: () => result.current.shown.media?.id };
}

const answer = (seasonId: string) => act(async () => release.get(seasonId)?.());

it.each([
  ['that is due', numberedEpisode(2, 3), undefined, 's2', 's2e3'],
  ['that comes first where none is due', null, undefined, 's1', 's1e1'],
  ['that comes first in the season of a link', numberedEpisode(2, 3), 's3', 's3', 's3e1'],
  ['of no season that the link could name', numberedEpisode(2, 3), 'gone', 's2', 's2e3'],
])('begins with the episode %s', async (_, due, linkedSeason, season, episode) => {
  const { result, getShownId } = open(due, linkedSeason);
  expect(result.current.season?.id).toBe(season);
  await answer(season);
  await waitFor(() => expect(getShownId()).toBe(episode));
});

it('lists no season before it is known which one is due', async () => {
  const { result, getShownId } = open(undefined);
  await act(async () => {});
  expect(result.current).toMatchObject({ season: undefined, hasEpisodes: true });
  expect(release.size).toBe(0);
  expect(getShownId()).toBe('show');
});

it('stays with an episode until the one that was chosen last is known, whatever is answered late', async () => {
  const { result, getShownId } = open(numberedEpisode(1, 2));
  await answer('s1');
  expect(getShownId()).toBe('s1e2');

  for (const season of ['s2', 's3']) {
    act(() => result.current.chooseSeason(season));
    act(() => result.current.episodes.need(1));
  }
  await answer('s2');
  expect(getShownId()).toBe('s1e2');
  await answer('s3');
  await waitFor(() => expect(getShownId()).toBe('s3e1'));

  act(() => result.current.chooseEpisode(numberedEpisode(3, 2)));
  await act(async () => {
    titles.get('s3e2')?.(numberedEpisode(3, 2));
    titles.get('s3e1')?.(numberedEpisode(3, 1));
  });
  expect(result.current.shown).toMatchObject({ media: { id: 's3e2' }, isWhole: true });
});

it('is about the series in a season without episodes, and not about an episode of another', async () => {
  const { result, getShownId } = open(numberedEpisode(1, 2));
  await answer('s1');
  expect(getShownId()).toBe('s1e2');
  act(() => result.current.chooseSeason('s4'));
  act(() => result.current.episodes.need(1));
  await answer('s4');
  await waitFor(() => expect(getShownId()).toBe('show'));
});
