import { useEffect } from 'react';
import { debugFeatures } from '../../../core/featureFlags';
import { isTablet } from '../../../platform/flags';
import { platformServices } from '../../../platform/platformServices';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { useFloatingPortalVisible } from '../../kit/modal/portals/useFloatingPortalVisible';
import { zorvanExtra } from '../../kit/zorvanExtra';
import { holdOrientation } from './holdOrientation';
import type { ScreenProps } from './screenProps';

const OrientationDebugger = zorvanExtra(async () => (await import('./OrientationDebugger')).OrientationDebugger);

/** Lets the window stand only as its screen allows, or in any way while a small player floats over it. */
export function OrientationManager({
  allowedOrientations = isTablet ? 'all' : 'portrait',
  initialOrientation,
}: Pick<ScreenProps, 'allowedOrientations' | 'initialOrientation'>) {
  const { isScreenFocused } = useIsScreenFocused();
  const hasFloatingPlayer = useFloatingPortalVisible();
  useEffect(() => {
    const { orientation } = platformServices;
    if (!orientation || !isScreenFocused) return;
    if (!hasFloatingPlayer) return holdOrientation(orientation, { allowedOrientations, initialOrientation });
    orientation.unlock();
  }, [allowedOrientations, initialOrientation, isScreenFocused, hasFloatingPlayer]);
  return debugFeatures.deviceOrientation && <OrientationDebugger />;
}
