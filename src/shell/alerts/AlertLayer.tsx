import type { ComponentType } from 'react';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MWEvent, MWModulesEmitterEvent } from '../../core/mwEvents';
import { loadAllTexts } from '../../i18n/translationLoader';
import { EASEvent } from '../../services/alerts/alertEvents';
import { PopupNotificationsEvent } from '../../services/alerts/popupEvents';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { AlertPresenter } from './AlertPresenter';
import { EASAlertModal } from './EASAlertModal';
import { NotificationsPopup } from './NotificationsPopup';

/** An alert brings its own text, and is shown even if those around it can't be loaded. */
export async function loadAlertLayer(): Promise<ComponentType> {
  await loadAllTexts().catch((error: unknown) => Log.warn('AlertLayer', 'The texts could not be loaded', error));
  return AlertLayer;
}

function AlertLayer() {
  return (
    <>
      <Messages />
      <Alerts />
    </>
  );
}

/** It outlives what draws it: an alert goes on whatever becomes of the screen. */
const presenter = new AlertPresenter();

function Alerts() {
  const { alert, preventClosing } = useSyncExternalStore(presenter.onChange, presenter.getStatus);
  useServiceListener(EASEvent.AlertReceived, presenter.showFirst, () => mw.eas);
  useServiceListener(EASEvent.AlertUpdated, presenter.onAlertUpdated, () => mw.eas);
  // What came while this code was being loaded.
  useEffect(presenter.showFirst, []);
  return alert && <EASAlertModal alert={alert} preventClosing={preventClosing} onClose={presenter.close} />;
}

/** A start has questions of its own, over which a message would lie. */
const findMessage = () => (mw.isInitialized ? mw.popupNotifications.oldest : undefined);

/** One after the other. A message that is withdrawn while the viewer reads it stays. */
function Messages() {
  const [message, setMessage] = useState(findMessage);
  const showOldest = () => setMessage(findMessage());
  useServiceListener(PopupNotificationsEvent.Update, showOldest, () => mw.popupNotifications);
  useServiceListener(MWEvent.Initialized, showOldest, () => mw);
  // A message is meant for the account that has signed out meanwhile.
  useEventListener(MWModulesEmitterEvent.Reinitialized, showOldest, mw.modulesEmitter);
  if (!message) return null;

  const close = () => {
    setMessage(undefined);
    Log.debug('NotificationsPopup', 'Confirming that notification', message.id, 'was viewed');
    // Announces the next one, which then takes the place of this one.
    mw.popupNotifications.confirmViewed(message.id);
  };
  return <NotificationsPopup notification={message} onClose={close} />;
}
