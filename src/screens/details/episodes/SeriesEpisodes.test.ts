import { beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState } from '../../../model/media/mediaTypes';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { Profile } from '../../../services/profile/Profile';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { idlePlayers } from '../../../testing/idlePlayers';
import { numberedEpisode, recordingOf } from '../../../testing/mediaRecords';
import { SeriesEpisodes } from './SeriesEpisodes';

const seasons = [1, 2, 3].map((seasonNumber) => ({ id: `s${seasonNumber}`, seasonNumber }) as SeriesObject);
const series = { id: 'show', vendor: '', seasons } as unknown as SeriesObject;

let watched: { mediaId: string; progress: number }[];
let isOffline: boolean;
let isBought: boolean;
/** Of which the back office has yet to hear. */
let unsentPlace: { id: string; seconds: number } | undefined;

beforeEach(() => {
  watched = [];
  isOffline = false;
  isBought = false;
  unsentPlace = undefined;
  bindFakeMiddleware({
    players: idlePlayers,
    configuration: new Configuration(),
    catalog: {
      getLastViewedEpisodes: async () => watched as never,
      getSeasonEpisodesById: (id) => {
        if (isOffline) throw new Error('offline');
        const episodes = [1, 2].map((number) => numberedEpisode(Number(id.slice(1)), number));
        for (const episode of episodes) if (isBought) episode.entitlementState = EntitlementState.Entitled;
        return createAsyncIteratorFromArray(episodes);
      },
    },
    customer: {
      currentProfile: {
        joinPlace(media: MediaObject) {
          if (media.id === unsentPlace?.id) media.setLocalBookmark(unsentPlace.seconds);
        },
      } as Profile,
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
  unsentPlace = { id: 's3e2', seconds: 120 };
  await episodes.refreshProgress();
  expect(episodes.items.map(({ bookmark }) => bookmark)).toEqual([0, 120]);
});

it('shows how far an episode is watched where no back office tells that later', async () => {
  const episodes = await openAtLastSeason();
  const { revision } = episodes;
  episodes.showBookmark({ media: numberedEpisode(3, 1), bookmark: 60 });
  await episodes.refreshProgress();
  expect(episodes.items.map(({ bookmark }) => bookmark)).toEqual([60, 0]);
  expect(episodes.revision).not.toBe(revision);
});

it('tells after a purchase what the viewer has a right to, in the seasons before as well, and moves nothing', async () => {
  const episodes = await openAtLastSeason();
  await episodes.needEarlier();
  isBought = true;
  const refreshed = episodes.refresh();
  expect(spell(episodes)).toBe('s2e1 s2e2 s3e1 s3e2');
  await refreshed;
  const readStates = () => episodes.items.map((episode) => (episode as TitleObject).entitlementState);
  await vi.waitFor(() => expect(readStates()).toEqual(Array(4).fill(EntitlementState.Entitled)));
  expect(spell(episodes)).toBe('s2e1 s2e2 s3e1 s3e2');
});
