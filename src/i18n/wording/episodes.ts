import { mw } from '../../core/mw';
import type { MaybeMedia } from '../../model/media/guards';
import { findEpisode } from '../../model/media/mediaParts';
import { t } from '../i18n';

export interface EpisodeNumberOptions {
  readonly padLength?: number;
  readonly separator?: string;
  /** "Season 2" rather than "S2". */
  readonly showFullText?: boolean;
  readonly showSeason?: boolean;
  readonly showEpisode?: boolean;
}

const SHORT_NUMBER: EpisodeNumberOptions = { separator: '', showFullText: false, padLength: 2 };

/** Nothing when no number is known, or the operator hides them. */
export function getEpisodeAndSeasonNumber(media: MaybeMedia, options: EpisodeNumberOptions = {}): string | undefined {
  const episode = findEpisode(media);
  if (!episode || mw.configuration.hideEpisodeMetadata) return undefined;
  const { padLength = 0, separator = ', ', showFullText = true, showSeason = true, showEpisode = true } = options;
  const parts: string[] = [];
  if (showSeason && episode.seasonNumber > 0) {
    const seasonNumber = String(episode.seasonNumber).padStart(padLength, '0');
    parts.push(t(showFullText ? 'common.seasonNumberFull' : 'common.seasonNumber', { seasonNumber }));
  }
  if (showEpisode && episode.number > 0) {
    const episodeNumber = String(episode.number).padStart(padLength, '0');
    parts.push(t(showFullText ? 'common.episodeNumberFull' : 'common.episodeNumber', { episodeNumber }));
  }
  return parts.join(separator).trim() || undefined;
}

/** "S02E05" */
export function getEpisodeInfo(media: MaybeMedia): string | undefined {
  return getEpisodeAndSeasonNumber(media, SHORT_NUMBER);
}
