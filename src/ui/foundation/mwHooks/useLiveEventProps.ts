import { useCallback } from 'react';
import { doNothing, emptyObject } from '../../../core/stableDefaults';
import type { MaybeMedia } from '../../../model/media/guards';
import { isLiveEvent } from '../../../model/media/guards';
import { LiveEventNotification } from '../../../model/media/mediaTypes';
import type { PictureFilter } from '../../../model/pictures/Picture';
import { pictureFilters } from '../../../model/pictures/pictureFilters';
import { ContentLocation } from '../../../playback/playerEvents';
import { useMirror } from './useMirror';

export interface LiveEventProps {
  readonly isActive?: boolean;
  readonly isInactive?: boolean;
  readonly isNow?: boolean;
  readonly isFinished?: boolean;
  readonly pictureFilter?: readonly PictureFilter[];
}

const GREYED = [pictureFilters.grayscale];

/** Empty for anything but a live event. */
export function getLiveEventProps(media: MaybeMedia, location?: string): LiveEventProps {
  if (!isLiveEvent(media)) return emptyObject;
  const isActive = media.getIsActive();
  return {
    isActive,
    isInactive: media.getIsInactive(),
    isNow: media.isNow,
    isFinished: media.isPast,
    pictureFilter: isActive || location === ContentLocation.Watchlist ? undefined : GREYED,
  };
}

const areEqual = (held: LiveEventProps, next: LiveEventProps) =>
  (Object.keys(next) as (keyof LiveEventProps)[]).every((key) => held[key] === next[key]);

export function useLiveEventProps(media: MaybeMedia, location?: ContentLocation): LiveEventProps {
  const statusChanges = useCallback(
    (onChange: () => void) =>
      isLiveEvent(media) ? media.liveStatusNotifier.on(LiveEventNotification.LiveStatusUpdate, onChange) : doNothing,
    [media],
  );
  return useMirror(statusChanges, () => getLiveEventProps(media, location), { areEqual, inputs: [location] });
}
