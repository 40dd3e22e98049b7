import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { GuideEvent, Programme, Trailer } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Profile } from './Profile';
import type { ProgrammeRecording } from './recordings';

/** The rest is credits. */
const WATCHED_SHARE = 0.95;

export interface Place {
  readonly progressS: number;
  readonly nowMs: number;
}

/** Where the viewer has stopped, and which episode is next. */
export function keepPlaceInTitle(
  viewer: Profile,
  work: Programme | Trailer,
  place: Place,
  { library }: Catalogue,
): void {
  const isEpisode = work.type === Vrx8AssetType.Episode;
  const next = isEpisode ? library.episodes[library.episodes.indexOf(work) + 1] : undefined;
  const series = isEpisode ? work.season.series : undefined;
  keep(viewer, work.uid, work.durationS, place, {
    seriesId: series?.uid,
    nextMediaId: next?.season.series === series ? next?.uid : undefined,
  });
}

export function keepPlaceInEvent(viewer: Profile, { uid, startMs, endMs }: GuideEvent, place: Place): void {
  keep(viewer, uid, (endMs - startMs) / 1000, place);
}

/** It has a place of its own, beside that of its programme. */
export function keepPlaceInRecording(viewer: Profile, { id, startMs, endMs }: ProgrammeRecording, place: Place): void {
  keep(viewer, id, (endMs - startMs) / 1000, place);
}

function keep(
  viewer: Profile,
  uid: string,
  durationS: number,
  { progressS: progress, nowMs: viewedMs }: Place,
  series?: { readonly seriesId?: string; readonly nextMediaId?: string },
): void {
  viewer.keepBookmark(uid, { ...series, progress, isWatched: progress >= durationS * WATCHED_SHARE, viewedMs });
}
