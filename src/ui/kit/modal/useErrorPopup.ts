import { useState } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import type { ErrorRecord } from './describeError';

/** The state for `<ErrorPopup error={error} onClose={onCloseErrorPopup} />`. */
export function useErrorPopup() {
  const [error, setError] = useState<ErrorRecord>();
  const showError = useFunction((shown: string | ErrorRecord) =>
    setError(typeof shown === 'string' ? { message: shown } : shown),
  );
  const onCloseErrorPopup = useFunction(() => setError(undefined));
  return { error, showError, onCloseErrorPopup };
}
