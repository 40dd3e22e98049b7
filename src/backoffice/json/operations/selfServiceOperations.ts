import { forwardTo } from '../../../core/forwardTo';
import type { SelfServiceOperations } from '../../core/adapter/SelfServiceOperations';
import { loadManagement } from '../account/loadManagement';
import type { Operations } from '../Vrx8CatalogAdapter';

export const selfServiceOperations: Operations<SelfServiceOperations> = forwardTo(
  loadManagement,
  'getRegistrationConfiguration',
  'registerAccount',
  'sendAccountActivationNotification',
  'activateAccount',
  'finishAccountRegistration',
  'getAccount',
  'validateAccount',
  'updateAccount',
  'resetPassword',
  'setPassword',
  'requestEmailChange',
  'verifyChangeEmailCode',
  'verifyNewEmail',
  'confirmChangeEmail',
  'requestAccountDelete',
  'deleteAccount',
);
