import { useEffect, useRef, useState } from 'react';
import type { BOUserActionRequiredPayload } from '../../backoffice/core/backOfficeEvents';
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import type { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { MINUTE_MS } from '../../core/time';
import { useTranslation } from '../../i18n/useTranslation';
import { isOnline } from '../../platform/network';
import { platformServices } from '../../platform/platformServices';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { IconType } from '../../ui/kit/icon/IconType';
import { LazyMessagePopup } from '../../ui/kit/modal/lazyPopups';

/** Work in the background sends its requests every few seconds during an outage, and none may ask each time. */
const QUIET_AFTER_REFUSAL_MS = 5 * MINUTE_MS;

/** Asks whether requests that failed at the sign-in service should be sent again. One answer goes to all that wait. */
export function BORequestRetryer() {
  const { t } = useTranslation();
  const waiting = useRef<BOUserActionRequiredPayload[]>([]);
  const quietUntilMs = useRef(0);
  const [errorType, setErrorType] = useState<MWErrorType>();

  const ask = (request: BOUserActionRequiredPayload) => {
    if (performance.now() < quietUntilMs.current) return request.reject();
    waiting.current.push(request);
    setErrorType((shown) => shown ?? request.errorType);
  };
  const answer = useFunction((verdict: 'resolve' | 'reject') => {
    setErrorType(undefined);
    quietUntilMs.current = verdict === 'reject' ? performance.now() + QUIET_AFTER_REFUSAL_MS : 0;
    for (const request of waiting.current.splice(0)) request[verdict]();
  });

  useEventListener(BackOfficeEvent.UserActionRequired, ask, mw.bo);
  useEffect(() => platformServices.network.addEventListener((state) => isOnline(state) && answer('resolve')), [answer]);
  useEffect(() => () => answer('reject'), [answer]);

  if (errorType === undefined) return null;
  return (
    <LazyMessagePopup
      visible
      icon={IconType.ErrorInternetConnection}
      title={t('credentials.connectionProblem')}
      message={t('boRequestRetryerPopup.message')}
      subtitle={t('common.errorCode', { errorCode: errorType })}
      positiveLabel={t('common.retry')}
      onPositive={() => answer('resolve')}
      onNegative={() => answer('reject')}
      onModalClose={() => answer('reject')}
    />
  );
}
