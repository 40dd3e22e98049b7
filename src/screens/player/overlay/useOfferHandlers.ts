import { useMemo } from 'react';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import type { NativeActionEvent } from '../../../ui/kit/input/nativeActions';
import { isPress, NativeActions } from '../../../ui/kit/input/nativeActions';
import { BingeWatchingState } from '../series/BingeWatchingState';
import type { BingeControls } from '../series/useBingeControls';
import { usePurchases } from '../series/usePurchases';
import type { OfferHandlers, StartPlayback } from './overlayParts';

interface Overlay {
  readonly contentLocation: string;
  readonly hasEnded: boolean;
  readonly bingeControls: BingeControls;
  readonly startPlayback: StartPlayback;
  readonly hidePlayerOverlay: () => void;
  readonly onBack: () => void;
}

/** What the viewer can do about the next episode. A purchase begins here, because a panel may close meanwhile. */
export function useOfferHandlers({ bingeControls, startPlayback, ...overlay }: Overlay): OfferHandlers {
  const { contentLocation, hidePlayerOverlay, onBack } = overlay;
  const { bingeActive, bingeState, nextEpisode, setBingeState } = bingeControls;
  const { Cancelled, WaitingForEpisodeEnd, SkipEpisode } = BingeWatchingState;
  const { isScreenFocused } = useIsScreenFocused();

  const onWatch = useFunction((title: TitleObject) => {
    // Nor is it offered again if it can't be played.
    if (bingeActive) setBingeState(Cancelled);
    void startPlayback({
      media: title,
      contentLocation,
      // At the end it has been watched.
      postrollAdWaitEnabled: bingeActive && !overlay.hasEnded,
      // It may start by itself, with nobody there to answer a question.
      bookmarkHandling: bingeActive || overlay.hasEnded ? BookmarkHandling.StartFromBookmark : undefined,
    });
    hidePlayerOverlay();
  });
  const onBingeBack = useFunction(() => {
    if (overlay.hasEnded) onBack();
    else setBingeState(bingeState === SkipEpisode ? WaitingForEpisodeEnd : Cancelled);
  });
  const buy = usePurchases({
    onWatch,
    // The dialog has ended the offer, and without a picture there is nothing else to go on with.
    onReturn: () => overlay.hasEnded && nextEpisode && setBingeState(SkipEpisode),
    onSettled: () => void bingeControls.refreshNextEpisode(),
  });
  const endPlayback = (event: NativeActionEvent) => {
    if (!isPress(event)) return;
    if (nextEpisode) setBingeState(SkipEpisode);
    else onBack();
  };
  useEventListener(NativeActions.EndPlayback, endPlayback, nativeActionEmitter, isScreenFocused);

  const onBuyPress = useFunction((title: TitleObject) => buy(title, 'buy'));
  const onRentPress = useFunction((title: TitleObject) => buy(title, 'rent'));
  return useMemo(
    () => ({ onWatch, onBingeBack, onBuyPress, onRentPress }),
    [onWatch, onBingeBack, onBuyPress, onRentPress],
  );
}
