import { beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { EventObject } from '../../../model/media/EventObject';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { idlePlayers } from '../../../testing/idlePlayers';
import { numberedEpisode, recordingOf } from '../../../testing/mediaRecords';
import { SeriesEpisodes } from './SeriesEpisodes';

const seasons = [1, 2, 3].map((seasonNumber) => ({ id: `s${seasonNumber}`, seasonNumber }) as SeriesObject);
const series = { id: 'show', vendor: '', seasons } as unknown as SeriesObject;

let watched: { mediaId: string; progress: number }[];
let isOffline: boolean;

beforeEach(() => {
  watched = [];
  isOffline = false;
  bindFakeMiddleware({
    players: idlePlayers,
    configuration: new Configuration(),
    catalog: {
      getLastViewedEpisodes: async () => watched as never,
      getSeasonEpisodesById: (id) => {
        if (isOffline) throw new Error('offline');
        return createAsyncIteratorFromArray([1, 2].map((number) => numberedEpisode(Number(id.slice(1)), number)));
      },
    },
    pvr: { getRecordings: async () => ['s3e2', 's3e9'].map((id) => recordingOf({ event: new EventObject(id) })) },
  });
});

const spell = ({ items }: SeriesEpisodes) => items.map(({ id }) => id).join(' ');

async function openAtLastSeason(): Promise<SeriesEpisodes> {
  const episodes = new SeriesEpisodes(
    { series, seasons: seasons.slice(2), earlierSeasons: seasons.slice(0, 2) },
    () => {},
  );
  episodes.need(1);
  await vi.waitFor(() => expect(spell(episodes)).toBe('s3e1 s3e2'));
  return episodes;
}

it('goes backwards a season at a time, however often it is asked meanwhile, and again after a failure', async () => {
  const episodes = await openAtLastSeason();
  isOffline = true;
  await episodes.needEarlier();
  expect(spell(episodes)).toBe('s3e1 s3e2');

  isOffline = false;
  await Promise.all([episodes.needEarlier(), episodes.needEarlier()]);
  expect(spell(episodes)).toBe('s2e1 s2e2 s3e1 s3e2');
  expect(episodes.startIndex).toBe(2);
  await episodes.needEarlier();
  await episodes.needEarlier();
  expect(spell(episodes)).toBe('s1e1 s1e2 s2e1 s2e2 s3e1 s3e2');
});

it('goes on after a season with what was recorded of it alone', async () => {
  const folder = recordingOf({ series: seasons[2] });
  const episodes = new SeriesEpisodes({ series, seasons: seasons.slice(1), seasonFolders: [folder] }, () => {});
  episodes.need(10);
  await vi.waitFor(() => expect(spell(episodes)).toBe('s2e1 s2e2 s3e1 s3e2 s3e9'));
});

it('tells after a playback how far its episodes were watched', async () => {
  const episodes = await openAtLastSeason();
  const { revision } = episodes;
  watched = [{ mediaId: 's3e2', progress: 90 }];
  await episodes.refreshProgress();
  expect(episodes.items.map(({ bookmark }) => bookmark)).toEqual([0, 90]);
  expect(episodes.revision).not.toBe(revision);
});
