/*
 * Finds when the episodes of a series air, by asking the guide channel by channel and sorting by
 * start, and tells which of two episodes comes later.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Channel, Episode, GuideEvent, Series } from './assets';
import type { Guide } from './Guide';

export type EpisodeAiring = GuideEvent & { readonly programme: Episode };

export function isEpisodeAiring(event: GuideEvent): event is EpisodeAiring {
  return event.programme.type === Vrx8AssetType.Episode;
}

/** As they air, also those that the guide has forgotten. */
export function listAirings(
  guide: Guide,
  series: Series,
  channels: readonly Channel[],
  fromMs: number,
  toMs?: number,
): EpisodeAiring[] {
  // Channels of other genres needn't be planned, as the guide picks episodes by the genre of the
  // channel.
  return channels
    .filter(({ genre }) => genre === series.genre)
    .flatMap((channel) => guide.getAirings(channel, fromMs, toMs).filter(isEpisodeAiring))
    .filter(({ programme }) => programme.season.series === series)
    .sort((a, b) => a.startMs - b.startMs);
}

/**
 * Season 2 episode 1 is later than season 1 episode 9, and an episode isn't later than itself.
 * Both are taken to be of one series.
 */
export function isLaterEpisode({ season, number }: Episode, than: Episode): boolean {
  return (season.number - than.season.number || number - than.number) > 0;
}
