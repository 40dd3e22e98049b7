import { useCallback, useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Cta } from '../../../model/media/Cta';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import type { CtaControls, StartPlayback } from '../overlay/overlayParts';
import { useLasting } from '../useLasting';
import type { CtaOverlayProps } from './CtaOverlay';
import { CtaPromotion } from './CtaPromotion';

const TAG = 'useCtaOverlay';

/** The key that comes up as a tile appears was meant for the player. */
const UNREAD_FOR_MS = 1000;

const { StartFromBeginning, StartFromBookmark } = BookmarkHandling;

const CtaOverlay = zorvanExtra<CtaOverlayProps>(async () => (await import('./CtaOverlay')).CtaOverlay);

interface CtaOptions extends Pick<CtaOverlayProps, 'backgroundVisible' | 'focusable'> {
  /** What the screen plays. */
  readonly media: MediaObject;
  readonly contentLocation: string;
  /** The next episode is being offered. */
  readonly bingeActive: boolean;
  readonly startPlayback: StartPlayback;
  readonly showPlayerOverlay: () => void;
}

/** Titles that are promoted while another one plays. */
export function useCtaOverlay(options: CtaOptions): CtaControls {
  const { media, contentLocation, bingeActive, startPlayback, showPlayerOverlay } = options;
  const safeAwait = useSafeAwait();
  const [isStarting, setIsStarting] = useState(false);

  const promotion = useMemo(() => new CtaPromotion(mw.players.main), []);
  useLayoutEffect(() => {
    promotion.start();
    return () => promotion.dispose();
  }, [promotion]);
  useEffect(() => promotion.follow(media), [promotion, media]);
  useEffect(() => promotion.suppress(bingeActive), [promotion, bingeActive]);
  const subscribe = useCallback((notify: () => void) => promotion.on('change', notify), [promotion]);
  const { range, isPromotedPlaying } = useSyncExternalStore(subscribe, () => promotion.getState());

  const takesKeys = useLasting(options.focusable && range !== undefined, UNREAD_FOR_MS);

  const watch = useFunction(async ({ id }: Cta) => {
    if (isStarting) return;
    setIsStarting(true);
    try {
      const title = await safeAwait(mw.catalog.getTitleById(id));
      promotion.interruptFor(title);
      await safeAwait(startPlayback({ media: title, contentLocation, bookmarkHandling: StartFromBeginning }));
      showPlayerOverlay();
    } catch (error) {
      Log.error(TAG, `Failed to fetch title related to CTA with id ${id} - got error`, error);
    } finally {
      setIsStarting(false);
    }
  });

  const startInterruptedMedia = useFunction(() => {
    const interrupted = promotion.takeInterruptedMedia();
    if (!interrupted) {
      return Log.error(TAG, 'Interrupted media is missing - unable to restore the playback after watching CTA');
    }
    void startPlayback({ media: interrupted, contentLocation, bookmarkHandling: StartFromBookmark });
  });

  const dismiss = useFunction(() => promotion.dismiss());
  return {
    renderCtaOverlay: () =>
      range && (
        <CtaOverlay
          cta={range.cta}
          showActivityIndicator={isStarting}
          backgroundVisible={options.backgroundVisible}
          focusable={takesKeys}
          onPress={watch}
          onClose={dismiss}
        />
      ),
    ctaOverlayVisible: takesKeys,
    ctaPlaybackRunning: isPromotedPlaying,
    startInterruptedMedia,
  };
}
