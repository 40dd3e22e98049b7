import { expect } from 'vitest';
import { VENDOR } from '../../../operator/catalogue/folders';
import { isEpisode, isSingleRecording } from '../../model/media/guards';
import { RecordingStatus } from '../../model/recordings/recordingTypes';
import type { Profile } from '../../services/profile/Profile';
import { Device } from './Device';
import type { Household } from './Household';
import type { Page } from './Page';

export const FILM = 'film-5';
const SERIES = 'series-2';
export const CHANNELS = ['channel-1', 'channel-2'] as const;
const TOMORROW = new Date('2030-01-16T20:00:00Z');

export const getFilm = ({ mw }: Page) => mw.catalog.getTitleById(FILM, { vendor: VENDOR, isToPlay: true });

export async function findDueEpisode({ mw }: Page) {
  const series = await mw.catalog.getSeriesById(SERIES, { vendor: VENDOR });
  const episode = await mw.catalog.getRecommendedEpisode(series);
  return isEpisode(episode) ? episode : expect.unreachable('The series has no episodes');
}

export async function getProgramme({ mw }: Page) {
  const channels = (await mw.catalog.getAllChannels()).filter(({ id }) => id === CHANNELS[0]);
  const guide = await mw.catalog.getEPG({ channels, startTime: TOMORROW, endTime: TOMORROW });
  return guide.get(CHANNELS[0])?.[0] ?? expect.unreachable('There is no guide');
}

export async function findPlannedRecording(page: Page) {
  if (!page.mw.configuration.isNPVRPossible) return undefined;
  const recordings = await page.mw.pvr.getRecordings({ media: await getProgramme(page) });
  return recordings.filter(isSingleRecording).find(({ status }) => status === RecordingStatus.Scheduled);
}

/** All that is kept for a viewer, as a page finds it. */
const KEPT = {
  'place in the film': async (page, viewer) => {
    const film = await getFilm(page);
    return viewer.isOnContinueWatchingList(film) ? film.bookmark : 'removed';
  },
  'episode that is next': async (page, viewer) => {
    const { id, isViewedCompletely } = await findDueEpisode(page);
    const begun = viewer.continueWatchingList.filter(({ bookmark }) => bookmark > 0).filter(isEpisode);
    const listed = begun.find(({ episode }) => episode.seriesId === SERIES);
    // There the list goes on after all that are over, also while some of them are watched again.
    const isWatchedAgain = page.household.backOffice === 'Vrx7' && isViewedCompletely;
    return !listed || listed.id === id || isWatchedAgain ? id : `${id}, but ${listed.id} on the list`;
  },
  'film on the watch list': async (page, viewer) => viewer.isOnWatchList(await getFilm(page)),
  'first favourite': async (_, viewer) => viewer.isFavoriteChannel(CHANNELS[0]),
  'second favourite': async (_, viewer) => viewer.isFavoriteChannel(CHANNELS[1]),
  audioLanguage: async (_, viewer) => viewer.audioLanguage,
  subtitleLanguage: async (_, viewer) => viewer.subtitleLanguage,
  name: async (_, viewer) => viewer.name,
  'planned recording': async (page) => Boolean(await findPlannedRecording(page)),
} satisfies Record<string, (page: Page, viewer: Profile) => Promise<unknown>>;
export type Kept = keyof typeof KEPT;

export const SETTINGS: readonly Kept[] = ['audioLanguage', 'subtitleLanguage', 'name'];

/** Whose it is: at Pellagon a profile has nothing of its own but its settings, and a recording is the account's everywhere. */
export function nameSubject(kept: Kept, { id }: Profile, { device, household }: Page): string {
  const isOfAccount = kept === 'planned recording' || (household.backOffice === 'Pellagon' && !SETTINGS.includes(kept));
  return `${kept} of ${isOfAccount ? device.username : id}`;
}

/** By subject, as devices find it that have not been used so far. */
export async function readAll(
  household: Household,
  usernames: Iterable<string>,
  wanted = Object.keys(KEPT) as readonly Kept[],
): Promise<ReadonlyMap<string, unknown>> {
  const found = new Map<string, unknown>();
  for (const username of usernames) {
    const device = new Device(`reader of ${username} `);
    device.username = username;
    const page = await household.open(device);
    for (const { id } of page.mw.customer.profiles.slice(0, 2)) {
      await household.chooseProfile(page, id);
      const viewer = page.mw.customer.getCurrentProfile();
      await viewer.refresh();
      for (const kept of wanted) {
        found.set(nameSubject(kept, viewer, page), await KEPT[kept](page, viewer));
      }
    }
    page.close();
  }
  return found;
}
