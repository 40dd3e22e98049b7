import { forwardTo } from '../../../core/forwardTo';
import { loadCode } from '../../../core/loadCode';
import type { AlertOperations } from '../../core/adapter/AlertOperations';
import { LaterNotifications } from '../alerts/LaterNotifications';
import type { Operations } from '../QuorinAdapter';

export const alertOperations: Operations<AlertOperations> = {
  ...forwardTo(() => loadCode(import('../alerts/capMessage')), 'getCAPMessage'),

  getNotificationsManager() {
    const manager = new LaterNotifications(() => this.customer?.externalId);
    this.cleanups.push(() => manager.stop());
    return manager;
  },
};
