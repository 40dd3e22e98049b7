import { isNativeMobileApp } from '../../../platform/flags';
import { zorvanExtra } from '../../kit/zorvanExtra';
import { zorvanLazy } from '../../kit/zorvanLazy';

// What only some screens have of their frame, so that a start loads no more than its own screen's.

export const BigScreenHeader = zorvanLazy(async () => (await import('./BigScreenHeader')).BigScreenHeader, null);

export const MobileHeader = zorvanLazy(async () => (await import('./MobileHeader')).MobileHeader, null);

export const OperatorLogo = zorvanExtra(async () => (await import('./OperatorLogo')).OperatorLogo);

export const SplashBackground = zorvanExtra(async () => (await import('./SplashBackground')).SplashBackground);

/** Nothing in builds for a page without one. */
export const LiveChatRequest = import.meta.env.VITE_LIVE_CHAT
  ? zorvanExtra(async () => (await import('./LiveChatRequest')).LiveChatRequest)
  : undefined;

/** Nothing where the window is the browser's, which turns it as it likes. */
export const OrientationManager =
  isNativeMobileApp && zorvanLazy(async () => (await import('./OrientationManager')).OrientationManager, null);
