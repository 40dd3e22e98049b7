import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { MediaType } from '../../../model/media/mediaTypes';
import { failure } from '../../../testing/failure';

/** With a series of several seasons. */
async function signIn() {
  let nowMs = Date.now();
  // No two bookmarks have the same time.
  const stage = await signedInAtOperator(DEMO_ACCOUNTS.demo, { clock: { nowMs: () => ++nowMs } });
  for (let number = 1; ; number++) {
    const series = await stage.adapter.getSeriesById(`series-${number}`);
    const seasons = await stage.adapter.getSeriesSeasonsById(series.id);
    if (seasons.length > 1) return { ...stage, series, seasons };
  }
}

it('reads the seasons and episodes of a series in either order, from any page', async () => {
  const { adapter, series, seasons } = await signIn();
  expect(seasons.map(({ seasonNumber }) => seasonNumber)).toEqual(seasons.map((_, index) => index + 1));
  expect(await adapter.getSeriesSeasonsById(series.id, { descendingOrder: true })).toEqual([...seasons].reverse());
  expect((await adapter.getSeriesById(`${series.id}-s2`)).getType()).toBe(MediaType.Season);

  const read = async (pages: ReturnType<typeof adapter.getSeriesEpisodesById>) =>
    (await fetchWholeGeneratorContent(pages)).map(({ id }) => id);
  const pageSize = 5;
  const all = await read(adapter.getSeriesEpisodesById(series.id, { pageSize }));
  expect(all.slice(0, 2)).toEqual([`${series.id}-s1-e1`, `${series.id}-s1-e2`]);
  expect(await read(adapter.getEpisodesFromSeasons(seasons, { pageSize }))).toEqual(all);
  expect(await read(adapter.getSeriesEpisodesById(series.id, { pageSize, pageNumber: 2 }))).toEqual(all.slice(10));
  expect(await read(adapter.getSeriesEpisodesById(series.id, { pageSize, descendingOrder: true }))).toEqual(
    [...all].reverse(),
  );
  expect(await read(adapter.getSeasonEpisodesById(`${series.id}-s2`, { pageSize }))).toEqual(
    all.filter((id) => id.includes('-s2-')),
  );
});

it('recommends the episode at which the viewer left a series', async () => {
  const { adapter, control, series } = await signIn();
  const idOf = (suffix: string) => `${series.id}-${suffix}`;
  const recommend = async (...ids: [seasonId?: string, fallbackId?: string]) => {
    const episode = await adapter.getRecommendedEpisode(series, ...ids);
    return episode?.isPlayAllowed() ? episode.id : episode;
  };
  const watch = async (episode: string, isWatched: boolean, next?: string) =>
    adapter.setBookmark(await adapter.getEpisodeById(idOf(episode)), 300, series.id, isWatched, next && idOf(next));

  expect(await recommend()).toBe(idOf('s1-e1'));
  expect(await recommend(undefined, idOf('s2'))).toBe(idOf('s2-e1'));
  await watch('s1-e2', false, 's1-e3');
  expect(await recommend()).toBe(idOf('s1-e2'));
  await watch('s1-e4', true, 's1-e5');
  expect(await recommend()).toBe(idOf('s1-e5'));
  expect(await recommend(idOf('s1'))).toBe(idOf('s1-e5'));
  expect(await recommend(idOf('s2'))).toBe(idOf('s2-e1'));

  const loseEpisodes = (times: number) =>
    control.cause({ kind: 'status', status: 404, service: 'catalogue-search', endpoint: 'getAssetById', times });
  await watch('s1-e2', false, 's1-e3');
  await loseEpisodes(1);
  expect(await recommend()).toBe(idOf('s1-e3'));
  await loseEpisodes(2);
  expect(await recommend()).toBe(idOf('s1-e1'));

  await control.cause({ kind: 'status', status: 500, service: 'vieweractivity', times: 1 });
  expect(await recommend()).toBe(idOf('s1-e1'));
  const newestFirst = adapter.getSeriesEpisodesById(series.id, { descendingOrder: true, pageSize: 2 });
  const [newest = '', former = ''] = (await newestFirst.next()).value.map(({ id }) => id.slice(idOf('').length));
  // There was none after it yet.
  await watch(former, true);
  expect(await recommend()).toBe(idOf(newest));
  await watch(newest, true);
  expect(await recommend()).toBe(idOf('s1-e1'));
  await control.cause({ kind: 'status', status: 500, service: 'catalogue-search', endpoint: 'getSeriesItemsPage' });
  await expect(recommend()).rejects.toMatchObject(failure('BOBadResponse'));
});
