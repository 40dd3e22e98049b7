import { Vrx8Query, Vrx8Service } from '../protocol/paths';
import type { PublicEndpoint } from '../Vrx8Request';

function pathsOf(api: Vrx8Service, ...paths: readonly Vrx8Query[]): PublicEndpoint {
  return { api, isQueryPublic: (query) => paths.some((path) => query === path || query.startsWith(`${path}/`)) };
}

/** What a viewer asks who is not signed in, or can't sign in yet. */
export const publicEndpoints: readonly PublicEndpoint[] = [
  { api: Vrx8Service.Cms },
  pathsOf(Vrx8Service.DeviceAuthorizationServer, Vrx8Query.Device, Vrx8Query.Token),
  pathsOf(
    Vrx8Service.Accounts,
    Vrx8Query.RegistrationConfiguration,
    Vrx8Query.Confirm,
    Vrx8Query.SendConfirmationNotification,
    Vrx8Query.ForgotPassword,
  ),
];
