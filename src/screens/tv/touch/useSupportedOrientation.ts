import { useEffect, useRef, useState } from 'react';
import { platformServices } from '../../../platform/platformServices';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { getScreenInfo, onScreenResize } from '../../../ui/foundation/screenInfo';
import type { AllowedOrientations } from '../../../ui/frame/screen/screenProps';
import { isAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';

/** A browser turns its window as it likes, so there only the outcome is heard. */
function onTurn(listener: () => void): () => void {
  const { orientation } = platformServices;
  if (orientation) return orientation.onDeviceOrientationChange(listener);
  let { isLandscape } = getScreenInfo().orientation;
  return onScreenResize(() => {
    const turned = getScreenInfo().orientation.isLandscape;
    if (turned === isLandscape) return;
    isLandscape = turned;
    listener();
  });
}

/** How the screen wants to stand: as a button has asked, until the viewer turns the device. */
export function useSupportedOrientation(isSeen: boolean, isFloating: boolean) {
  const [supportedOrientation, setSupportedOrientation] = useState<AllowedOrientations>('all');
  const isTurnAwaited = useRef(false);
  const changeOrientation = useFunction((orientation: AllowedOrientations) => {
    const { isLandscape } = getScreenInfo().orientation;
    isTurnAwaited.current = orientation !== 'all' && (orientation === 'landscape') !== isLandscape;
    setSupportedOrientation(orientation);
  });

  const isFloatingNow = useFunction(() => isFloating);
  useEffect(() => {
    if (!isSeen) return setSupportedOrientation('all');
    return onTurn(() => {
      // Under an open menu or popup a floating picture stays small.
      const isCovered = isFloatingNow() && isAnyModalVisible();
      if (!isTurnAwaited.current) setSupportedOrientation(isCovered ? 'portrait' : 'all');
      isTurnAwaited.current = false;
    });
  }, [isSeen, isFloatingNow]);

  return { supportedOrientation, changeOrientation };
}
