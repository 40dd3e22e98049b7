import type { Asset } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import type { Profile } from './Profile';

const BEGUN_COUNT = 40;

/** Long lists, with something of each kind that they can hold. */
export function fillLists(profile: Profile, { channels, fixtures, guide, library }: Catalogue, nowMs: number): void {
  const [channel] = channels;
  const programmes = [-DAY_MS, 0, DAY_MS].flatMap((offsetMs) =>
    channel ? guide.getEvents(channel, nowMs + offsetMs, nowMs + offsetMs + 1) : [],
  );
  const kept: readonly Asset[] = [
    ...library.series.slice(0, 20),
    ...library.films.slice(0, 36),
    ...programmes,
    ...fixtures.getLiveEvents().slice(1, 2),
  ];
  for (const { uid } of kept) profile.watchList.add(uid);
  for (const [index, film] of library.films.slice(-BEGUN_COUNT).entries()) {
    // Between a tenth and nine tenths, the last of them an hour ago.
    const progress = Math.round(film.durationS * (0.1 + (0.8 * index) / BEGUN_COUNT));
    const viewedMs = nowMs - (BEGUN_COUNT - index) * HOUR_MS;
    profile.bookmarks.set(film.uid, { progress, isWatched: false, viewedMs });
  }
}
