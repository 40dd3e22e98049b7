import { useEffect, useState } from 'react';
import { mw } from '../../core/mw';
import { EASEvent } from '../../services/alerts/alertEvents';
import { PopupNotificationsEvent } from '../../services/alerts/popupEvents';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { LazyReloadPopup } from '../../ui/kit/modal/lazyPopups';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

const AlertLayer = zorvanLazy(async () => (await import('./AlertLayer')).loadAlertLayer(), null);

let isNeeded = false;

/** From the first arrival on for good: what is on screen stays there when a sign-out empties the services. */
function checkArrivals(): boolean {
  isNeeded ||= Boolean(mw.eas.firstAlert ?? mw.popupNotifications.oldest);
  return isNeeded;
}

export interface AppAlertsProps {
  /** Until then the start has questions of its own, over which a message would lie. */
  readonly isReady: boolean;
}

/** Emergency alerts and the operator's messages, over whatever else is shown. Their code comes with the first one. */
export function AppAlerts(props: AppAlertsProps) {
  const [isMounted, setIsMounted] = useState(checkArrivals);
  const onArrival = () => setIsMounted(checkArrivals());
  useServiceListener(EASEvent.AlertReceived, onArrival, () => mw.eas);
  useServiceListener(PopupNotificationsEvent.Update, onArrival, () => mw.popupNotifications);
  // What came between the first render and the subscriptions.
  useEffect(() => setIsMounted(checkArrivals()), []);
  return isMounted ? (
    <ErrorBoundary renderErrorFallback={() => <LazyReloadPopup onClose={() => setIsMounted(false)} />}>
      <AlertLayer {...props} />
    </ErrorBoundary>
  ) : null;
}
