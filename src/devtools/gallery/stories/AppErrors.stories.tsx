import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from '../../../screens/auth/AccountAlreadyRegisteredPopup';
import { AppErrorHandler } from '../../../shell/errors/AppErrorHandler';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

interface Props {
  readonly type?: MWErrorType;
  /** A network that has been lost since. */
  readonly isOffline?: boolean;
  readonly isRetrying?: boolean;
  readonly popup?: AccountAlreadyRegisteredPopupType;
}

function AppError({ type = MWErrorType.UnknownError, isOffline, isRetrying = false, popup }: Props) {
  if (popup !== undefined) {
    return <AccountAlreadyRegisteredPopup visible type={popup} emailOrUsername="dana" onClose={action('onClose')} />;
  }
  const cause = isOffline ? new MWError(MWErrorType.NetworkNoConnection) : undefined;
  return (
    <AppErrorHandler
      error={new MWError(type).setUnderlyingError(cause)}
      isLoggedIn
      isRetrying={isRetrying}
      onRetry={action('onRetry')}
      onLogout={action('onLogout')}
    />
  );
}

export default defineStories<Props>({
  component: AppError,
  args: { isRetrying: false },
  stories: {
    'Too many devices': { type: MWErrorType.TooManyDevices },
    'Device swaps used up': { type: MWErrorType.TooManyDeviceSwaps },
    'Device not registered': { type: MWErrorType.FailedToRegisterNewDevice },
    'Device not registered, now offline': { type: MWErrorType.FailedToRegisterNewDevice, isOffline: true },
    'Device removed': { type: MWErrorType.DeviceUnregistered },
    Outage: { type: MWErrorType.BOUnavailableError },
    'Inactive account': { type: MWErrorType.AccountNotActivated },
    'Registered before': { popup: AccountAlreadyRegisteredPopupType.Registration },
  },
});
