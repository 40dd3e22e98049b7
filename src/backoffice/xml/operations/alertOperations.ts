import { loadCode } from '../../../core/loadCode';
import type { AlertOperations } from '../../core/adapter/AlertOperations';
import type { Operations } from '../QuorinAdapter';

export const alertOperations: Operations<AlertOperations> = {
  async getCAPMessage(query) {
    return (await loadCode(import('../alerts/capMessage'))).getCAPMessage(this, query);
  },
};
