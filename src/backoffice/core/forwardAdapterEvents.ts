import type { EventEmitter, Unsubscribe } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { BackOfficeEvents } from './backOfficeEvents';
import { BackOfficeEvent, BOEvent } from './backOfficeEvents';
import { boProxy } from './boProxy';
import { ReporterEvent } from './RootReporter';
import { SSOEvent } from './sso/ssoEvents';

const TAG = 'BackOffice';

/** Turns the signals of the adapters that `boProxy` holds now into events of `stream`. */
export function forwardAdapterEvents(stream: EventEmitter<BackOfficeEvents>): Unsubscribe {
  // Not the adapter in use: a guest's says nothing, and a guest who signs in must hear this one's questions.
  const { bo, authenticatedSSO: sso, reportersBuilder } = boProxy;

  const onUnauthorized = (error: MWError) => {
    if (!boProxy.sso.isLoggedIn()) return Log.warn(TAG, 'onUnauthorizedEvent: already logged out');
    Log.warn(TAG, 'onUnauthorizedEvent: prompting user to log out of the app');
    stream.notify(BackOfficeEvent.ShowLogoutPrompt, error);
  };

  const subscriptions = [
    bo.on(BOEvent.BOUnauthorized, onUnauthorized),
    bo.on(BOEvent.BOUnavailable, ({ message }) => {
      stream.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError, message));
    }),
    bo.on(BOEvent.PlaybackLocationForbidden, () => stream.notify(BackOfficeEvent.PlaybackLocationForbidden)),
    bo.on(BOEvent.DeviceUnregistered, () => stream.notify(BackOfficeEvent.DeviceUnregistered)),
    bo.on(BOEvent.BOUserActionRequired, (payload) => {
      // With nobody to ask the viewer, the request would wait for ever.
      if (!stream.hasListeners(BackOfficeEvent.UserActionRequired)) return payload.reject();
      stream.notify(BackOfficeEvent.UserActionRequired, payload);
    }),
    sso.on(SSOEvent.SSOUserActionNeeded, (step) => stream.notify(BackOfficeEvent.LoginUserActionRequired, step)),
    sso.on(SSOEvent.SSOQrCodeExpired, () => stream.notify(BackOfficeEvent.AuthenticationQRCodeExpired)),
    sso.on(SSOEvent.SSOTokenRenewed, (renewal) => {
      Log.info(TAG, 'onTokenRenewed', renewal);
      if (renewal.forced) stream.notify(BackOfficeEvent.LoginSessionRenewed);
    }),
    reportersBuilder?.reporter.on(ReporterEvent.Unauthorized, onUnauthorized),
  ];
  return () => {
    for (const unsubscribe of subscriptions) unsubscribe?.();
  };
}
