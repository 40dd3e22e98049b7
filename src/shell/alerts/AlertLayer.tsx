import type { ComponentType } from 'react';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { loadAllTexts } from '../../i18n/translationLoader';
import { EASEvent } from '../../services/alerts/alertEvents';
import type { OperatorPopup } from '../../services/alerts/popupEvents';
import { PopupNotificationsEvent } from '../../services/alerts/popupEvents';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { AlertPresenter } from './AlertPresenter';
import type { AppAlertsProps } from './AppAlerts';
import { EASAlertModal } from './EASAlertModal';
import { NotificationsPopup } from './NotificationsPopup';

/** An alert brings its own text, and is shown even if those around it can't be loaded. */
export async function loadAlertLayer(): Promise<ComponentType<AppAlertsProps>> {
  await loadAllTexts().catch((error: unknown) => Log.warn('AlertLayer', 'The texts could not be loaded', error));
  return AlertLayer;
}

function AlertLayer({ isReady }: AppAlertsProps) {
  return (
    <>
      {isReady && <Messages />}
      <Alerts />
    </>
  );
}

/** It outlives what draws it: an alert goes on whatever becomes of the screen. */
const presenter = new AlertPresenter();

function Alerts() {
  const { alert, lockedS } = useSyncExternalStore(presenter.onChange, presenter.getStatus);
  useServiceListener(EASEvent.AlertReceived, presenter.showFirst, () => mw.eas);
  useServiceListener(EASEvent.AlertUpdated, presenter.onAlertUpdated, () => mw.eas);
  // What came while this code was being loaded.
  useEffect(presenter.showFirst, []);
  return alert && <EASAlertModal alert={alert} lockedS={lockedS} onClose={presenter.close} />;
}

/** One after the other. A message that is withdrawn while the viewer reads it stays. */
function Messages() {
  const [message, setMessage] = useState<OperatorPopup>();
  useServiceListener(PopupNotificationsEvent.Update, setMessage, () => mw.popupNotifications);
  // What came while none could be shown.
  useEffect(() => setMessage(mw.popupNotifications.oldest), []);
  if (!message) return null;

  const close = () => {
    setMessage(undefined);
    Log.debug('NotificationsPopup', 'Confirming that notification', message.id, 'was viewed');
    // Announces the next one, which then takes the place of this one.
    mw.popupNotifications.confirmViewed(message.id);
  };
  return <NotificationsPopup notification={message} onClose={close} />;
}
