/*
 * Shows the app's error pages and popups without a real failure. Each story is a draw function
 * that Story calls, so whole components with different props fit one kind of argument. The page
 * helper covers those that go through AppErrorHandler, and the rest draw their component directly.
 * Answers and button presses go to the action log.
 */
import type { ReactNode } from 'react';
import { useEffect } from 'react';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from '../../../screens/auth/AccountAlreadyRegisteredPopup';
import { AppErrorHandler } from '../../../shell/errors/AppErrorHandler';
import { AppForceUpdateHandler } from '../../../shell/errors/AppForceUpdateHandler';
import { UnrecoverableErrorFallback } from '../../../shell/errors/AppReloadErrorBoundary';
import { BORequestRetryer } from '../../../shell/errors/BORequestRetryer';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

/**
 * Draw runs as part of Story's own render. The functions given here only return elements, so any
 * hooks stay in the components they name.
 */
function Story({ draw }: { readonly draw: () => ReactNode }) {
  return draw();
}

/**
 * Returns the arguments of a story, so its result can be used both as the base and as a story's
 * change.
 */
function page(type: MWErrorType, { cause, isRetrying = false }: { cause?: MWErrorType; isRetrying?: boolean } = {}) {
  // Without a cause, undefined is passed on as the underlying error. The cause is wrapped in an
  // error of its own, as in the story where the device could not be registered and the network is
  // now gone.
  const error = new MWError(type).setUnderlyingError(cause && new MWError(cause));
  return {
    draw: () => (
      <AppErrorHandler
        error={error}
        isLoggedIn
        isRetrying={isRetrying}
        onRetry={action('onRetry')}
        onLogout={action('onLogout')}
      />
    ),
  };
}

function WaitingRequest() {
  // Sent from an effect with no dependencies, so a mount sends it once and later renders don't
  // repeat it.
  useEffect(() => {
    const errorType = MWErrorType.SSOTokenEndpointNotResponding;
    // Stands in for a request that is held up: whichever way the user answers, only a log entry
    // follows.
    const request = { errorType, resolve: action('resolve'), reject: action('reject') };
    mw.bo.notify(BackOfficeEvent.UserActionRequired, request);
  }, []);
  return null;
}

export default defineStories({
  component: Story,
  args: page(MWErrorType.UnknownError),
  stories: {
    'Too many devices': page(MWErrorType.TooManyDevices),
    'Device swaps used up': page(MWErrorType.TooManyDeviceSwaps),
    'Device not registered': page(MWErrorType.FailedToRegisterNewDevice),
    'Device not registered, now offline': page(MWErrorType.FailedToRegisterNewDevice, {
      cause: MWErrorType.NetworkNoConnection,
    }),
    'Device removed': page(MWErrorType.DeviceUnregistered),
    Outage: page(MWErrorType.BOUnavailableError, { isRetrying: true }),
    'Inactive account': page(MWErrorType.AccountNotActivated),
    'Registered before': {
      draw: () => (
        <AccountAlreadyRegisteredPopup
          visible
          type={AccountAlreadyRegisteredPopupType.Registration}
          emailOrUsername="dana"
          onClose={action('onClose')}
        />
      ),
    },
    'Request waits for an answer': {
      // The order matters: React runs the effects of siblings from first to last, so a listener
      // that BORequestRetryer adds in an effect is there before WaitingRequest notifies.
      draw: () => (
        <>
          <BORequestRetryer />
          <WaitingRequest />
        </>
      ),
    },
    'Nothing can be drawn': { draw: () => <UnrecoverableErrorFallback /> },
    'Version too old': { draw: () => <AppForceUpdateHandler /> },
  },
});
