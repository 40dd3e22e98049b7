import { useTranslation } from '../../../i18n/useTranslation';
import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { describeTimeLeft, getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import type { LiveSportEvent } from '../../../model/media/guards';
import { isEvent, isLiveEvent, isLiveSportEvent, isSportEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getProductionYear } from '../../../model/media/mediaDescription';
import { getPlaybackProgress } from '../../../model/media/mediaProgress';
import { getGameInfo, getLiveEventInfo } from '../../browse/info/laterMediaInfo';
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
  /** Of what is on, or has been watched in part. */
  readonly progress?: { readonly share: number; readonly timeLeft?: string };
  /** Whose tags are shown. */
  readonly media?: MediaObject;
}

/** What a banner tells about an item; about a channel, what is on. */
export function useMediaFacts(media: MediaObject, isOnNowRow: boolean) {
  const { t } = useTranslation();
  const { channel, event } = useAiring(media, isOnNowRow);
  const subject = event ?? channel ?? media;
  const genres = mediaInfo.getGenres(subject).slice(0, 2);
  const number = channel && mediaInfo.getChannelNumber(channel);
  const source =
    channel && event
      ? [number, mediaInfo.getShownName(channel), genres[0]]
      : [number && t('media.channel', { number }), isLiveSportEvent(media) && getCompetition(media), ...genres];
  const share = subject.isBlocked() ? 0 : getPlaybackProgress(subject);
  const texts: BannerFacts = {
    name: mediaInfo.getShownName(subject),
    source: mediaInfo.joinInfo(source),
    facts: describe(subject),
    synopsis: mediaInfo.getSynopsis(subject),
    rating: mediaInfo.getRatingLabel(subject),
    isBlocked: subject.isBlocked(),
    progress: share > 0 ? { share, timeLeft: describeTimeLeft(subject, t) } : undefined,
    media: subject,
  };
  return { ...texts, subject, channel };
}

const getCompetition = ({ event }: LiveSportEvent) => event.metadata.competitionName;

function describe(media: MediaObject): string {
  if (isLiveEvent(media)) return getLiveEventInfo(media);
  if (isSportEvent(media)) return getGameInfo(media);
  const episode = getEpisodeAndSeasonNumber(media);
  return isEvent(media)
    ? mediaInfo.joinInfo([episode, mediaInfo.getAiringInfo(media)])
    : mediaInfo.joinInfo([episode, getProductionYear(media), getFormattedDuration(media)]);
}
