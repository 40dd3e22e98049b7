import { isLiveEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLiveEventProps } from '../../../ui/foundation/mwHooks/useLiveEventProps';
import { useNowMs } from '../now';

/** Whether the item is a live event that has ended. Then it asks its list once to leave it out. */
export function useLiveEventEnd(media: MediaObject, hide?: (media: MediaObject) => void): boolean {
  useNowMs();
  useLiveEventProps(media);
  const hasEnded = isLiveEvent(media) && media.isPast;
  useLazyEffect(() => {
    if (hasEnded) hide?.(media);
  }, [hasEnded, media]);
  return hasEnded;
}
