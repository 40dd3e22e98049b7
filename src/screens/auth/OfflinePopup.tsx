import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { IconType } from '../../ui/kit/icon/IconType';
import { LazyErrorPopup } from '../../ui/kit/modal/lazyPopups';
import { isBackOfficeOfflineError } from './loginErrors';

/** Says that the service can't be reached, and repeats the sign-in that has found it out. */
export function OfflinePopup() {
  const { t } = useTranslation();
  const { authError, unsentCredentials, login, clearError } = useAppContext();
  if (!isBackOfficeOfflineError(authError)) return null;
  return (
    <LazyErrorPopup
      error={{
        mwError: authError,
        icon: IconType.ErrorInternetConnection,
        title: t('credentials.connectionProblem'),
        message: t('credentials.backOfficeOffline'),
      }}
      onRetry={unsentCredentials && (() => void login(unsentCredentials))}
      onClose={clearError}
    />
  );
}
