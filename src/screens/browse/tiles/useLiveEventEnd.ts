import { isLiveEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLiveEventUpdater } from '../../../ui/foundation/mwHooks/useLiveEventUpdater';
import { useNowMs } from '../now';

/** Whether the item is a live event that has ended. Then it asks its list once to leave it out. */
export function useLiveEventEnd(media: MediaObject, hide?: (media: MediaObject) => void): boolean {
  useNowMs();
  useLiveEventUpdater(media);
  const hasEnded = isLiveEvent(media) && media.isPast;
  useLazyEffect(() => {
    if (hasEnded) hide?.(media);
  }, [hasEnded, media]);
  return hasEnded;
}
