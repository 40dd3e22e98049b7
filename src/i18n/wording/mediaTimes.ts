import { MINUTE_MS, SECOND_MS } from '../../core/time';
import type { MaybeMedia } from '../../model/media/guards';
import { isEvent, isLiveEvent, isReel, isSingleRecording, isSportEvent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { getMinutesLeft, getPlaybackProgress } from '../../model/media/mediaProgress';
import { getLengthMs } from '../../model/media/timeWindow';
import type { Translate } from '../i18n';
import type { DurationOptions } from './durations';
import { formatDuration } from './durations';

/** Empty when it has none. A reel is short, and always shows its seconds. */
export function getFormattedDuration(media: MaybeMedia, options?: DurationOptions): string {
  if (isEvent(media) || isLiveEvent(media)) return formatDuration(getLengthMs(media) / SECOND_MS, options);
  if (isSingleRecording(media)) return formatKnownDuration(media.duration, options);
  if (isTitle(media) || isSportEvent(media)) return formatKnownDuration(media.metadata.duration, options);
  return isReel(media) ? formatKnownDuration(media.metadata.duration, { ...options, formatSeconds: true }) : '';
}

export function formatKnownDuration(seconds: number, options?: DurationOptions): string {
  return seconds > 0 ? formatDuration(seconds, options) : '';
}

/** How long it still takes, of what has been begun or is on the air. */
export function describeTimeLeft(media: MediaObject, translate: Translate): string | undefined {
  const minutes = getMinutesLeft(media);
  if (getPlaybackProgress(media) === 0 || minutes === 0) return undefined;
  return translate('media.timeLeft', { time: formatDuration((minutes * MINUTE_MS) / SECOND_MS) });
}
