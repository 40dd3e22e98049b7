import { useEffect } from 'react';
import { boProxy } from '../../../backoffice/core/boProxy';
import { UIEvent } from '../../../backoffice/core/RootReporter';
import { MWError } from '../../../core/errors';
import { useFunction } from '../../foundation/hooks/useFunction';

/** The operator's reports tell what viewers had to read. */
export function reportShownError(message: string, error: unknown): void {
  boProxy.reporter.notifyUIEvent(UIEvent.ErrorShown, { message, errorType: MWError.fromUnknown(error).type });
}

/** Once for each text that is on show. */
export function useShownError(message: string | undefined, error: unknown): void {
  const report = useFunction((shown: string) => reportShownError(shown, error));
  useEffect(() => {
    if (message) report(message);
  }, [message, report]);
}
