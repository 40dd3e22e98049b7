import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { describeTimeLeft, getFormattedDuration } from '../../../i18n/wording/mediaTimes';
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
  readonly isBlocked?: boolean;
  /** Of what is on, or has been watched in part. */
  readonly progress?: { readonly share: number; readonly timeLeft?: string };
  /** Whose tags and rating are shown. */
  readonly media?: MediaObject;
}

/**
 * What a banner tells about an item; about a channel, what is on. Of what is locked, only its name and where it is on.
 * A banner that shows no source has the genres among its facts.
 */
export function useMediaFacts(media: MediaObject, isOnNowRow: boolean, showsSource = true) {
  const { t } = useTranslation();
  const { channel, event } = useAiring(media, isOnNowRow);
  const subject = event ?? channel ?? media;
  const isBlocked = subject.isBlocked();
  const shownChannel = mw.configuration.oneChannelUIEnabled ? undefined : channel;
  const number = shownChannel && mediaInfo.getChannelNumber(shownChannel);
  const place =
    shownChannel && event ? [number, mediaInfo.getShownName(shownChannel)] : [number && t('media.channel', { number })];
  const share = isBlocked ? 0 : getPlaybackProgress(subject);
  const texts: BannerFacts = {
    name: mediaInfo.getShownName(subject),
    source: mediaInfo.joinInfo([...place, ...(isBlocked ? [] : getKinds(subject))]),
    facts: isBlocked ? '' : describe(subject, showsSource ? [] : getKinds(subject)),
    synopsis: isBlocked ? '' : mediaInfo.getSynopsis(subject),
    isBlocked,
    progress: share > 0 ? { share, timeLeft: describeTimeLeft(subject, t) } : undefined,
    media: subject,
  };
  return { ...texts, subject, channel };
}

function getKinds(media: MediaObject): string[] {
  if (mediaInfo.isEpisodeHidden(media)) return [];
  const competition = isLiveSportEvent(media) ? media.event.metadata.competitionName : '';
  return [competition, ...mediaInfo.getGenres(media).slice(0, 2)];
}

function describe(media: MediaObject, kinds: readonly string[]): string {
  if (isLiveEvent(media)) return mediaInfo.joinInfo([getLiveEventInfo(media), ...kinds]);
  if (isSportEvent(media)) return mediaInfo.joinInfo([getGameInfo(media), ...kinds]);
  const episode = getEpisodeAndSeasonNumber(media);
  const year = !mediaInfo.isEpisodeHidden(media) && getProductionYear(media);
  return isEvent(media)
    ? mediaInfo.joinInfo([episode, mediaInfo.getAiringInfo(media), year, ...kinds])
    : mediaInfo.joinInfo([episode, year, ...kinds, getFormattedDuration(media)]);
}
