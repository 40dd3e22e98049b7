import { SECOND_MS } from '../../core/time';
import type { MaybeMedia } from '../../model/media/guards';
import { isEvent, isLiveEvent, isReel, isSingleRecording, isSportEvent, isTitle } from '../../model/media/guards';
import { getLengthMs } from '../../model/media/timeWindow';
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
