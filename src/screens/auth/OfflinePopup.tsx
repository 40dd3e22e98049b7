/*
 * Renders a popup while the shared authError is one of the outage types, taking the error, the
 * unsent credentials and both actions from the app context.
 */
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { LazyMessagePopup } from '../../ui/kit/modal/lazyPopups';
import { isBackOfficeOfflineError } from './loginErrors';

/** Says that the service can't be reached, and repeats the sign-in that has found it out. */
export function OfflinePopup() {
  const { t } = useTranslation();
  const { authError, unsentCredentials, login, clearError } = useAppContext();
  // For these same errors getErrorMessage gives an empty text, so the page's own notification
  // stays silent.
  if (!isBackOfficeOfflineError(authError)) return null;
  return (
    <LazyMessagePopup
      visible
      error={authError}
      title={t('credentials.connectionProblem')}
      message={t('credentials.backOfficeOffline')}
      positiveLabel={t('credentials.tryAgain')}
      negativeLabel={t('credentials.cancel')}
      onPositive={unsentCredentials && (() => void login(unsentCredentials))}
      onClose={clearError}
    />
  );
}
