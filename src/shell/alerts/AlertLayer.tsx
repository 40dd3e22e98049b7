import type { ComponentType } from 'react';
import { useEffect, useSyncExternalStore } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { loadAllTexts } from '../../i18n/translationLoader';
import { EASEvent } from '../../services/alerts/alertEvents';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { AlertPresenter } from './AlertPresenter';
import { EASAlertModal } from './EASAlertModal';
import { NotificationsPopup } from './NotificationsPopup';

/** An alert brings its own text, and is shown even if those around it can't be loaded. */
export async function loadAlertLayer(): Promise<ComponentType> {
  await loadAllTexts().catch((error: unknown) => Log.warn('AlertLayer', 'The texts could not be loaded', error));
  return AlertLayer;
}

/** The root draws each of its states anew, and an alert goes on through all of them. */
const presenter = new AlertPresenter();

function AlertLayer() {
  const { alert, preventClosing } = useSyncExternalStore(presenter.onChange, presenter.getStatus);
  useServiceListener(EASEvent.AlertReceived, presenter.showFirst, () => mw.eas);
  useServiceListener(EASEvent.AlertUpdated, presenter.onAlertUpdated, () => mw.eas);
  // What came while this code was being loaded.
  useEffect(presenter.showFirst, []);
  return (
    <>
      <NotificationsPopup />
      {alert && <EASAlertModal alert={alert} preventClosing={preventClosing} onClose={presenter.close} />}
    </>
  );
}
