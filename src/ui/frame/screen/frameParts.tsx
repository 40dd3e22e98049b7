import { isNativeMobileApp } from '../../../platform/flags';
import { zorvanLazy } from '../../kit/zorvanLazy';

// What only some screens have of their frame, so that a start loads no more than its own screen's.

export const BigScreenHeader = zorvanLazy(async () => (await import('./BigScreenHeader')).BigScreenHeader, null);

export const MobileHeader = zorvanLazy(async () => (await import('./MobileHeader')).MobileHeader, null);

export const OperatorLogo = zorvanLazy(async () => (await import('./OperatorLogo')).OperatorLogo, null);

export const SplashBackground = zorvanLazy(async () => (await import('./SplashBackground')).SplashBackground, null);

/** Nothing where the window is the browser's, which turns it as it likes. */
export const OrientationManager =
  isNativeMobileApp && zorvanLazy(async () => (await import('./OrientationManager')).OrientationManager, null);
