import { useMemo } from 'react';
import { mw } from '../../../core/mw';

/** The chosen one of the selectable back offices. Listens to nothing: it is as current as the caller's render. */
export function useCurrentBackOffice() {
  const code = mw.bo.getBackOfficeCode();
  return useMemo(() => mw.configuration.selectableBackOffices.find((entry) => entry.code === code), [code]);
}
