import type { MWError } from '../../core/errors';
import { useTranslation } from '../../i18n/useTranslation';
import { describeAppError } from './describeAppError';
import { ErrorPage } from './ErrorPage';
import { getCause } from './errorCauses';

interface Props {
  readonly error: MWError;
  readonly isLoggedIn: boolean;
  readonly isRetrying: boolean;
  readonly onRetry: () => void;
  readonly onLogout: () => void;
}

export function AppErrorHandler({ error, isLoggedIn, isRetrying, onRetry, onLogout }: Props) {
  const { t } = useTranslation();
  const { title, message, icon, waysOn } = describeAppError(error, isLoggedIn);
  const actions = {
    retry: { text: t('common.tryAgain'), testID: 'button_retry', onPress: onRetry, loading: isRetrying },
    logout: { text: t('common.logout'), testID: 'button_logout', onPress: onLogout, disabled: isRetrying },
  };
  return (
    <ErrorPage
      icon={icon}
      title={t(title)}
      message={t(message)}
      subtitle={t('common.errorCode', { errorCode: getCause(error).type })}
      actions={waysOn.map((way, index) => ({ ...actions[way], highlighted: index === 0 }))}
    />
  );
}
