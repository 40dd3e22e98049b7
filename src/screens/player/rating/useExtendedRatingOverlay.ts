import { useEffect, useRef, useState } from 'react';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { RatingDisplayProperties } from '../../../model/parental/PCRatingConfiguration';
import type { MediaUpdate } from '../../../playback/playerEvents';
import { PlayerEvent } from '../../../playback/playerEvents';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import { useMediaRatingMetadata } from '../../../ui/foundation/mwHooks/useMediaRatingMetadata';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { isExtendedRatingIconVisible } from '../../../ui/foundation/ratings/ratingVisibility';

type Occasion = 'onPlaybackStart' | 'onEventStart' | 'onUserInteraction';

interface Playback {
  /** What is shown as playing: on live television the programme, which may be known only after the picture. */
  readonly media?: MediaObject;
  /** The controls lie over the picture, and tell the rating themselves. */
  readonly overlayVisible: boolean;
}

/** Whether the rating lies over the picture: on the occasions and for as long as its rating system prescribes. */
export function useExtendedRatingOverlay({ media, overlayVisible }: Playback): boolean {
  const player = mw.players.main;
  const { isScreenFocused } = useIsScreenFocused();
  const metadata = useMediaRatingMetadata(media);
  const properties: RatingDisplayProperties | undefined = metadata.ratingConfiguration?.displayProperties;
  const mayShow = isExtendedRatingIconVisible(metadata) && !overlayVisible;
  const [isShown, setIsShown] = useState(false);
  // The picture may be older than this component.
  const startedId = useRef(player.isPlayerInitialized() ? player.getCurrentMedia()?.id : undefined);
  const [occasion, setOccasion] = useState<Occasion | undefined>(startedId.current ? 'onPlaybackStart' : undefined);
  const { setTimer, clearTimer } = useTimer();

  const onReady = () => {
    const { id } = player.getCurrentMedia() ?? {};
    if (id && id !== startedId.current) setOccasion('onPlaybackStart');
    startedId.current = id;
  };
  useEventListener(PlayerEvent.Ready, onReady, player, isScreenFocused);
  const programme = useRef<EventObject>(undefined);
  const onProgramme = (update: MediaUpdate | undefined) => {
    if (!update) return;
    const { id, channelId } = programme.current ?? {};
    programme.current = update.event;
    // The first one of a channel belongs to the start, which may still wait for the rating.
    const isNext = channelId === update.event.channelId && id !== update.event.id;
    setOccasion((present) => (isNext ? 'onEventStart' : (present ?? 'onEventStart')));
  };
  useEventListener(PlayerEvent.MediaUpdate, onProgramme, player, isScreenFocused);
  const forget = () => {
    startedId.current = programme.current = undefined;
  };
  useEventListener(PlayerEvent.Stopped, forget, player, isScreenFocused);

  useEffect(() => {
    if (!occasion || !properties) return;
    const { enabled, offsetInSeconds = 0 } = properties[occasion];
    // They are up at each start, and mostly gone before its time is over.
    if (enabled && overlayVisible) return;
    setOccasion(undefined);
    if (!enabled || !mayShow) return;
    setIsShown(true);
    if (offsetInSeconds > 0) setTimer(() => setIsShown(false), offsetInSeconds * SECOND_MS);
    else clearTimer();
  }, [occasion, properties, mayShow, overlayVisible, setTimer, clearTimer]);

  // After the effect that shows what has waited for the controls to go: where both are due, the time of this one counts.
  const wasCovered = useRef(overlayVisible);
  useEffect(() => {
    if (wasCovered.current && !overlayVisible) setOccasion((present) => present ?? 'onUserInteraction');
    wasCovered.current = overlayVisible;
  }, [overlayVisible]);

  useEffect(() => {
    if (mayShow) return;
    clearTimer();
    setIsShown(false);
  }, [mayShow, clearTimer]);

  return isShown && mayShow;
}
