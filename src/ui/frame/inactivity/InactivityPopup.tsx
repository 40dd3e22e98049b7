import { useState } from 'react';
import { boProxy } from '../../../backoffice/core/boProxy';
import { UIEvent } from '../../../backoffice/core/RootReporter';
import { mw } from '../../../core/mw';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { useEventListener } from '../../foundation/hooks/useEventListener';
import { useLazyEffect } from '../../foundation/hooks/useLazyEffect';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { InactivityCountdownPopup } from './InactivityCountdownPopup';
import { useInactivityListener } from './useInactivityListener';

const { Active, SuspectedInactive } = UserInactivityState;

/** Asks a viewer who has not touched anything for long. Any key is an answer, because the monitor hears of each. */
export function InactivityPopup() {
  const { isScreenFocused } = useIsScreenFocused();
  const [isShown, setIsShown] = useState(false);
  const show = (shown: boolean, event: UIEvent) => () => {
    boProxy.reporter.notifyUIEvent(event);
    setIsShown(shown);
  };
  const monitor = mw.inactivityMonitor;
  useEventListener(SuspectedInactive, show(true, UIEvent.InactivityPopupAppeared), monitor, isScreenFocused);
  useEventListener(Active, show(false, UIEvent.InactivityPopupDismissed), monitor, isScreenFocused);
  useInactivityListener(show(false, UIEvent.InactivityPopupDisappeared), isScreenFocused);
  useLazyEffect(() => {
    if (!isScreenFocused) setIsShown(false);
  }, [isScreenFocused]);

  return isShown && <InactivityCountdownPopup timeout={monitor.reactionTimeoutInSeconds} />;
}
