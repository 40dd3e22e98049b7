/*
 * Keeps a flag for the tab bar that starts from the configuration and the session, and then
 * follows events. Initialization turns it on; a failed initialization, a logout or a redirection
 * to the store turns it off.
 */
import { useContext, useEffect } from 'react';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { MWEvent } from '../../../core/mwEvents';
import { CheckSubscriptionContext } from '../CheckSubscriptionContext';
import { useToggle } from '../hooks/useToggle';
import { useServiceListener } from '../mwHooks/useServiceListener';

/** Whether the touch interface may show its tab bar. A launcher keeps it whatever becomes of the session. */
export function useShouldRenderMenu(registrationCompleted?: boolean): boolean {
  const { visible: isCheckingSubscription } = useContext(CheckSubscriptionContext);
  const { blockedMobileWebApp, isLauncher, enabledRegistrationAppStoreRedirection } = mw.configuration;
  const isSentToStore = registrationCompleted && enabledRegistrationAppStoreRedirection;
  // For example, an unblocked launcher starts with true before the middleware is initialized,
  // unless the viewer is being sent to the store.
  const [isShown, { on, off }] = useToggle(
    !blockedMobileWebApp && (mw.isInitialized || isLauncher || isCheckingSubscription) && !isSentToStore,
  );

  const onStarted = () => {
    // The configuration is read when the event arrives, not taken from the last render.
    if (!mw.configuration.isLauncher && !mw.configuration.blockedMobileWebApp) on();
  };
  const onEnded = () => {
    if (!mw.configuration.isLauncher) off();
  };
  useServiceListener(MWEvent.Initialized, onStarted, () => mw);
  useServiceListener(MWEvent.InitializationFailed, onEnded, () => mw);
  useServiceListener(BackOfficeEvent.LoggedOut, onEnded, () => mw.bo);
  // Registration may complete after the mount, when the starting value is already settled.
  useEffect(() => {
    if (isSentToStore) off();
  }, [isSentToStore, off]);

  return isShown;
}
