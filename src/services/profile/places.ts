import type { MediaObject } from '../../model/media/MediaObject';
import { isSamePlace } from '../../playback/isSamePlace';

/** Where the viewer has left something, and what it was. */
export interface Place {
  readonly id: string;
  readonly type: string;
  readonly vendor: string;
  readonly seconds: number;
  readonly seriesId?: string;
  readonly isWatched?: boolean;
  readonly nextId?: string;
  /** When that was. */
  readonly savedMs: number;
}

/** By the title: the place that the back office took last, and those since then. It may have any of them. */
export type Places = Map<string, readonly number[]>;

/**
 * The viewer has gone on on another device since the place was left. Not every back office tells the place in everything,
 * so 0 says nothing, and only one tells when it was: elsewhere a place that nobody here knows counts as the newer.
 */
export function hasGoneOnElsewhere(
  { id, bookmark, lastViewDate }: MediaObject,
  places: Places,
  savedMs: number,
): boolean {
  const isNewer = !lastViewDate || lastViewDate.getTime() > savedMs;
  return isNewer && bookmark !== 0 && !places.get(id)?.some((place) => isSamePlace(place, bookmark));
}
