import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getProductionYear } from '../../../model/media/mediaDescription';
import { getMediaRatingValue } from '../../../model/parental/parentalControl';
import * as mediaInfo from '../../browse/info/mediaInfo';
import { useAiring } from '../../browse/tiles/useAiring';

/** The texts of a banner. */
export interface BannerFacts {
  readonly name: string;
  /** Where it comes from and what kind it is. */
  readonly source?: string;
  readonly facts?: string;
  readonly synopsis?: string;
  readonly rating?: string;
  readonly isBlocked?: boolean;
  /** While it is on. */
  readonly live?: { readonly progress: number; readonly timeLeft: string };
}

/** What a banner tells about an item; about a channel, what is on. */
export function useMediaFacts(media: MediaObject, isOnNow: boolean) {
  const { t } = useTranslation();
  const { channel, event } = useAiring(media, isOnNow);
  const subject = event ?? channel ?? media;
  const genres = mediaInfo.getGenres(subject).slice(0, 2);
  const number = channel && mediaInfo.getChannelNumber(channel);
  const source =
    channel && event
      ? [number, mediaInfo.getShownName(channel), genres[0]]
      : [number && t('media.channel', { number }), ...genres];
  const episode = getEpisodeAndSeasonNumber(subject);
  const facts = event
    ? [episode, mediaInfo.getAiringInfo(event)]
    : [episode, getProductionYear(subject), getFormattedDuration(subject)];
  const live = event?.isNow && {
    progress: event.progress,
    timeLeft: t('media.minutesLeft', { minutes: getMinutesLeft(event) }),
  };
  const texts: BannerFacts = {
    name: mediaInfo.getShownName(subject),
    source: mediaInfo.joinInfo(source),
    facts: mediaInfo.joinInfo(facts),
    synopsis: mediaInfo.getSynopsis(subject),
    rating: getMediaRatingValue(subject),
    isBlocked: subject.isBlocked(),
    live: live || undefined,
  };
  return { ...texts, subject, channel };
}

function getMinutesLeft({ end }: EventObject): number {
  // Rounded down, the whole last minute would read "0 min left".
  return Math.ceil((end.getTime() - broadcastNowMs()) / MINUTE_MS);
}
