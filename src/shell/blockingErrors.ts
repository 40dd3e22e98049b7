import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import type { Unsubscribe } from '../core/EventEmitter';
import { MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { mw } from '../core/mw';
import { MWEvent } from '../core/mwEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import { isRegistrationOffered } from './linking/isRegistrationOffered';

/** Reports, each as an error, the events of the middleware after which the application can't go on. */
export function onBlockingError(listener: (error: MWError) => void): Unsubscribe[] {
  const as = (type: MWErrorType) => (cause?: unknown) => listener(new MWError(type).setUnderlyingError(cause));
  const { bo, customer } = mw;
  return [
    mw.on(MWEvent.InitializationFailed, as(MWErrorType.InitializationFailed)),
    mw.on(MWEvent.BoInvalidCustomerID, as(MWErrorType.BOInvalidCustomerID)),
    bo.on(BackOfficeEvent.ShowLogoutPrompt, listener),
    bo.on(BackOfficeEvent.DeviceUnregistered, as(MWErrorType.DeviceUnregistered)),
    customer.on(CustomerEvent.TooManyDevices, as(MWErrorType.TooManyDevices)),
    customer.on(CustomerEvent.TooManyDeviceSwaps, as(MWErrorType.TooManyDeviceSwaps)),
    customer.on(CustomerEvent.FailedToRegisterNewDevice, as(MWErrorType.FailedToRegisterNewDevice)),
    // Later on, the profile from before the switch serves.
    customer.on(CustomerEvent.ProfileChangeFailed, (error) => mw.isInitialized || listener(error)),

    mw.on(MWEvent.RegistrationInitialized, () => {
      if (!isRegistrationOffered()) listener(notSupported('Finishing the registration of an account'));
    }),
  ];
}
