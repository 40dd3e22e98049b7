import { getHashPath } from '../../../platform/pageAddress';
import { useEventListener } from '../../foundation/hooks/useEventListener';
import { useUpdater } from '../../foundation/hooks/useUpdater';

/** What stands behind the "#" of the service's links: in its e-mails, and on pages that lead back here. */
export enum WebOnlyRoutes {
  ActivateAccount = 'account-activation',
  ActivateNewEmail = 'email-change',
  AppStoreBanner = 'app-store-banner',
  PasswordReset = 'password-reset',
  PasswordResetTrigger = 'password-reset-trigger',
  ExternalRegistrationTest = 'external-registration-test',
}

function readHashPath() {
  const path = getHashPath();
  return { path, slug: path.replace(/\?.*/s, '') };
}

/** The route in the page's address, and its name without the query. */
export function useHashPath() {
  const { state, update } = useUpdater(readHashPath);
  useEventListener('hashchange', update, window);
  return state;
}
