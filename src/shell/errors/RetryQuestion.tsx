import { MWErrorType } from '../../core/errorTypes';
import { hasText } from '../../i18n/i18n';
import { useTranslation } from '../../i18n/useTranslation';
import { LazyMessagePopup } from '../../ui/kit/modal/lazyPopups';

interface Props {
  readonly errorType: MWErrorType;
  readonly onRetry: () => void;
  readonly onGiveUp: () => void;
}

/** As operators name them who say more than a code. */
const CAUSES: Partial<Record<MWErrorType, string>> = {
  [MWErrorType.SSOConfigurationNotAccessible]: 'configurationError',
  [MWErrorType.SSOConfigurationNotResponding]: 'configurationError',
  [MWErrorType.SSOConfigurationUnexpectedError]: 'configurationError',
  [MWErrorType.SSOConfigurationInvalid]: 'configurationInvalid',
  [MWErrorType.SSOConfigurationNoTokenEndpoint]: 'configurationInvalid',
  [MWErrorType.SSOConfigurationNoUserInfoEndpoint]: 'configurationInvalid',
  [MWErrorType.SSOTokenEndpointNotAccessible]: 'tokenEndpointError',
  [MWErrorType.SSOTokenEndpointNotResponding]: 'tokenEndpointError',
  [MWErrorType.SSOTokenEndpointUnexpectedError]: 'tokenEndpointError',
  [MWErrorType.SSOTokenInfoInvalid]: 'tokenEndpointInvalid',
  [MWErrorType.SSOTokenInfoNoAccessToken]: 'tokenEndpointInvalid',
  [MWErrorType.SSOTokenInfoNoRefreshToken]: 'tokenEndpointInvalid',
  [MWErrorType.SSOTokenInfoNoTokenType]: 'tokenEndpointInvalid',
  [MWErrorType.SSOUserInfoNotAccessible]: 'userInfoError',
  [MWErrorType.SSOUserInfoNotResponding]: 'userInfoError',
  [MWErrorType.SSOUserInfoUnexpectedError]: 'userInfoError',
  [MWErrorType.SSOUserInfoInvalid]: 'userInfoError',
  [MWErrorType.SSOUserInfoNoCustomerId]: 'userInfoNoCustomerId',
};

export function RetryQuestion({ errorType, onRetry, onGiveUp }: Props) {
  const { t } = useTranslation();
  const ownText = `boRequestRetryerPopup.errors.${CAUSES[errorType]}`;
  return (
    <LazyMessagePopup
      visible
      title={t('common.error')}
      subtitle={t(hasText(ownText) ? ownText : 'boRequestRetryerPopup.message')}
      reverseActions
      positiveLabel={t('common.retry')}
      onPositive={onRetry}
      onNegative={onGiveUp}
      onModalClose={onGiveUp}
    />
  );
}
