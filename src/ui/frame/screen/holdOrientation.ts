import { isAndroidMobile } from '../../../platform/flags';
import type { DeviceOrientation, ScreenOrientation } from '../../../platform/screenOrientation';
import { getScreenInfo } from '../../foundation/screenInfo';
import type { ScreenProps } from './screenProps';

const NEUTRAL: readonly unknown[] = ['FACE-UP', 'FACE-DOWN', 'UNKNOWN'];

/** Applies what a screen allows, until the function that it answers is called. The lock itself stays for the next one. */
export function holdOrientation(
  service: ScreenOrientation,
  { allowedOrientations, initialOrientation }: Pick<ScreenProps, 'allowedOrientations' | 'initialOrientation'>,
): () => void {
  let isHolding = true;

  const chooseLandscape = (orientation: DeviceOrientation | undefined, prefersLeft = false) => {
    const isSideUnknown = NEUTRAL.includes(orientation) || (isAndroidMobile && !orientation);
    if (isSideUnknown && getScreenInfo().orientation.isLandscape) service.lock('landscape');
    else if (orientation === 'LANDSCAPE-RIGHT') service.lock('landscapeRight');
    else if (orientation === 'LANDSCAPE-LEFT' || prefersLeft) service.lock('landscapeLeft');
  };
  const lockToLandscape = () => {
    service.getDeviceOrientation().then(
      // By the time of the answer the lock may be another screen's.
      (orientation) => isHolding && chooseLandscape(orientation, true),
      () => isHolding && service.lock('landscape'),
    );
  };

  const wanted = allowedOrientations === 'all' ? initialOrientation : allowedOrientations;
  if (wanted === 'portrait') service.lock('portrait');
  else if (wanted === 'landscape') lockToLandscape();
  else service.unlock();

  const onTurn = (orientation: DeviceOrientation | undefined) => {
    if (allowedOrientations === 'all') service.unlock();
    else if (orientation !== 'UNKNOWN') chooseLandscape(orientation);
  };
  const mustFollow = allowedOrientations === 'landscape' || (allowedOrientations === 'all' && initialOrientation);
  const stopFollowing = mustFollow ? service.onDeviceOrientationChange(onTurn) : undefined;
  return () => {
    isHolding = false;
    stopFollowing?.();
  };
}
