import { useEffect, useState } from 'react';
import { PlayerViews } from '../../../playback/PlayerViews';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useScreenOrientation } from '../../../ui/foundation/hooks/useScreenOrientation';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { ZorvanBackHandler } from '../../../ui/kit/input/ZorvanBackHandler';
import { TopLevelPortalManager } from '../../../ui/kit/modal/portals/TopLevelPortalManager';
import { TopLevelPortalEvent, TopLevelPortalType } from '../../../ui/kit/modal/portals/TopLevelPortalType';
import { tuneQueue } from '../../player/tune/TuneQueue';
import { TuneRequestState } from '../../player/tune/TuneRequest';
import { PlayerViewLocation } from './playerBoxes';
import { useSupportedOrientation } from './useSupportedOrientation';

const TELEVISION_VIEWS: readonly PlayerViews[] = [PlayerViews.Zapper, PlayerViews.Floater];

interface Circumstances {
  readonly isLandscape: boolean;
  /** The player stays when the viewer goes on to other screens. */
  readonly floating: boolean;
  readonly supportedOrientation: 'all' | 'portrait' | 'landscape';
}

/** A window that can't be turned answers a wish for the other orientation as well as it can. */
export function findPlayerLocation({ isLandscape, floating, supportedOrientation }: Circumstances): PlayerViewLocation {
  const isSmall = isLandscape ? floating && supportedOrientation === 'portrait' : supportedOrientation !== 'landscape';
  if (!isSmall) return PlayerViewLocation.Fullscreen;
  return floating ? PlayerViewLocation.Floating : PlayerViewLocation.Embedded;
}

/** Where the television's picture stands: in its screen, in the whole window, or small over the other screens. */
export function usePlayerLocation() {
  const { isScreenFocused } = useIsScreenFocused();
  const [isCollapsed, setFloating] = useState(false);
  const floating = isCollapsed && !isScreenFocused;
  const isSeen = isCollapsed || isScreenFocused;
  const { isLandscape } = useScreenOrientation('usePlayerLocation');
  const { supportedOrientation, changeOrientation } = useSupportedOrientation(isSeen, floating);
  const playerLocation = findPlayerLocation({ isLandscape, floating, supportedOrientation });

  useChangeEffect(() => {
    if (!isScreenFocused) return;
    setFloating(false);
    changeOrientation('all');
  }, [isScreenFocused]);

  useEffect(() => {
    if (!isSeen) return;
    const portals = TopLevelPortalManager.getInstance();
    if (playerLocation === PlayerViewLocation.Fullscreen) portals.displayFullscreenPortal();
    else if (playerLocation === PlayerViewLocation.Floating) portals.displayFloatingPortal();
    else portals.hideTopLevelPortal();
  }, [isSeen, playerLocation]);
  useEffect(() => (isSeen ? () => TopLevelPortalManager.getInstance().hideTopLevelPortal() : undefined), [isSeen]);

  // Over the other screens, which Back would close unseen.
  const isLargeAbove = floating && playerLocation === PlayerViewLocation.Fullscreen;
  useEffect(() => {
    if (!isLargeAbove) return;
    const shrink = () => {
      changeOrientation('portrait');
      return true;
    };
    return ZorvanBackHandler.addEventListener('hardwareBackPress', shrink).remove;
  }, [isLargeAbove, changeOrientation]);

  const close = useFunction(() => setFloating(false));
  useEffect(() => {
    if (!floating) return;
    const cleanups = [
      TopLevelPortalManager.getInstance().on(
        TopLevelPortalEvent.Change,
        (type) => type === TopLevelPortalType.None && close(),
      ),
      // There is one player, and the viewer has chosen something else for it.
      tuneQueue.on(TuneRequestState.Accepted, ({ playerView }) => TELEVISION_VIEWS.includes(playerView) || close()),
    ];
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [floating, close]);

  return { playerLocation, isLandscape, floating, isSeen, setFloating, supportedOrientation, changeOrientation };
}
