import { useMemo } from 'react';
import { Log } from '../../../core/log';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { ports } from '../../../ui/frame/ports';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import type { NativeActionEvent } from '../../../ui/kit/input/nativeActions';
import { isPress, NativeActions } from '../../../ui/kit/input/nativeActions';
import type { BingeControls, OfferHandlers, StartPlayback } from './overlayParts';
import { BingeWatchingState } from './overlayParts';

const TAG = 'MediaOverlay';

interface Overlay {
  readonly contentLocation?: string;
  readonly bingeControls: BingeControls;
  readonly startPlayback: StartPlayback;
  readonly hidePlayerOverlay: () => void;
  readonly onBack: () => void;
}

/** What the viewer can do about the next episode. A purchase begins here, because a panel may close meanwhile. */
export function useOfferHandlers({ bingeControls, startPlayback, ...overlay }: Overlay): OfferHandlers {
  const { contentLocation, hidePlayerOverlay, onBack } = overlay;
  const { bingeActive, bingeState, nextEpisode, setBingeState } = bingeControls;
  const { Cancelled, WaitingForEpisodeEnd, EpisodeEnd, SkipEpisode } = BingeWatchingState;
  const { isScreenFocused } = useIsScreenFocused();

  const onWatch = useFunction((title: TitleObject) => {
    if (bingeActive) setBingeState(WaitingForEpisodeEnd);
    void startPlayback({ media: title, contentLocation, postrollAdWaitEnabled: bingeActive });
    hidePlayerOverlay();
  });
  const onBingeStop = useFunction(() => {
    if (bingeState === EpisodeEnd) setBingeState(Cancelled);
  });
  const onBingeBack = useFunction(() => {
    if (bingeState === SkipEpisode) setBingeState(WaitingForEpisodeEnd);
    else onBingeStop();
  });
  const buy = useFunction((media: MediaObject) => {
    ports.buy(media).then(
      () => bingeControls.refreshNextEpisode(),
      (error: unknown) => Log.warn(TAG, `${media} was not bought`, error),
    );
  });
  const endPlayback = (event: NativeActionEvent) => {
    if (!isPress(event)) return;
    if (nextEpisode) setBingeState(SkipEpisode);
    else onBack();
  };
  useEventListener(NativeActions.EndPlayback, endPlayback, nativeActionEmitter, isScreenFocused);

  return useMemo(
    () => ({ onWatch, onBingeBack, onBingeStop, onBuyPress: buy, onRentPress: buy }),
    [onWatch, onBingeBack, onBingeStop, buy],
  );
}
