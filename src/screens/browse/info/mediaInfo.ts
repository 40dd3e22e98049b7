import { mw } from '../../../core/mw';
import { formatTimeRange } from '../../../i18n/formatTime';
import { formatDatePrefixOrDate } from '../../../i18n/wording/days';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findMetadata, getMediaName, getShortestSynopsis } from '../../../model/media/mediaDescription';
import { dotSeparator } from '../../../ui/foundation/text/dotSeparator';

/** An episode goes by the name of its series, unless the operator prefers its own title. */
export function getShownName(media: MediaObject): string {
  return getMediaName(media, { showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle });
}

export function getChannelNumber({ lcn }: ChannelObject): string {
  return lcn === NO_CHANNEL_NUMBER ? '' : String(lcn);
}

export function joinInfo(parts: readonly (string | undefined)[]): string {
  return parts.filter(Boolean).join(` ${dotSeparator} `);
}

/** Its times, after its day unless it is on now. */
export function getAiringInfo(event: EventObject): string {
  const times = formatTimeRange(event.start, event.end);
  return event.isNow ? times : joinInfo([formatDatePrefixOrDate(event.start, 'ddd D MMM'), times]);
}

export function getGenres(media: MediaObject): string[] {
  return findMetadata(media)?.genres.map(({ name }) => name) ?? [];
}

export function getSynopsis(media: MediaObject): string {
  if (mw.configuration.blockedMetadataHidden && media.isBlocked()) return '';
  return isChannel(media) ? (media.description ?? '') : getShortestSynopsis(findMetadata(media));
}
