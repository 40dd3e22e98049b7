import { mw } from '../../../core/mw';
import { DAY_MS, MINUTE_MS, SECOND_MS } from '../../../core/time';
import { formatDate } from '../../../i18n/formatDate';
import { formatTimeRange } from '../../../i18n/formatTime';
import type { Translate } from '../../../i18n/i18n';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isChannel, isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { BaseMetadata } from '../../../model/media/metadata';
import type { TitleObject } from '../../../model/media/TitleObject';

const DAY_NAMES = { '-1': 'common.yesterday', 0: 'common.today', 1: 'common.tomorrow' } as const;

/** An episode goes by the name of its series, unless the operator prefers its own title. */
export function getMediaName(media: MediaObject): string {
  if (isChannel(media)) return media.longName || media.name;
  const title = findTitle(media);
  const episode = title?.episode;
  if (episode?.title && mw.configuration.showEpisodeTitleInsteadOfSeriesTitle) return episode.title;
  return episode?.seriesName || episode?.title || title?.name || media.name;
}

export function getChannelNumber({ lcn }: ChannelObject): string {
  return lcn === NO_CHANNEL_NUMBER ? '' : String(lcn);
}

export function joinInfo(parts: readonly (string | undefined)[]): string {
  return parts.filter(Boolean).join(' · ');
}

/** Its times, after its day unless it is on now. */
export function getAiringInfo(event: EventObject, t: Translate): string {
  const times = formatTimeRange(event.start, event.end);
  return event.isNow ? times : joinInfo([getDayName(event.start, t), times]);
}

export function getYear(media: MediaObject): string {
  const year = findMetadata(media)?.productionYear ?? -1;
  return year > 0 ? String(year) : '';
}

export function getGenres(media: MediaObject): string[] {
  return findMetadata(media)?.genres.map(({ name }) => name) ?? [];
}

export function getDurationInfo(media: MediaObject, t: Translate): string {
  const total = Math.round(((findMetadata(media)?.duration ?? 0) * SECOND_MS) / MINUTE_MS);
  const hours = Math.floor(total / 60);
  const minutes = total % 60;
  return [hours && t('media.hours', { hours }), minutes && t('media.minutes', { minutes })].filter(Boolean).join(' ');
}

export function getEpisodeInfo(media: MediaObject, t: Translate): string {
  const { seasonNumber = -1, number = -1 } = findTitle(media)?.episode ?? {};
  const season = seasonNumber >= 0 && t('media.season', { number: seasonNumber });
  return [season, number >= 0 && t('media.episode', { number })].filter(Boolean).join(' ');
}

export function getSynopsis(media: MediaObject): string {
  if (mw.configuration.blockedMetadataHidden && media.isBlocked()) return '';
  if (isChannel(media)) return media.description ?? '';
  const metadata = findMetadata(media);
  return metadata ? metadata.shortSynopsis || metadata.mediumSynopsis || metadata.longSynopsis : '';
}

function getDayName(time: Date, t: Translate): string {
  // Rounded, because the days on which the clocks change have 23 and 25 hours.
  const days = Math.round((new Date(time).setHours(0, 0, 0, 0) - new Date().setHours(0, 0, 0, 0)) / DAY_MS);
  return days === -1 || days === 0 || days === 1 ? t(DAY_NAMES[days]) : formatDate(time, 'ddd D MMM');
}

function findTitle(media: MediaObject): TitleObject | undefined {
  if (isEvent(media)) return media.title;
  return isTitle(media) ? media : undefined;
}

function findMetadata(media: MediaObject): BaseMetadata | undefined {
  const owner = findTitle(media) ?? media;
  return 'metadata' in owner && owner.metadata instanceof BaseMetadata ? owner.metadata : undefined;
}
