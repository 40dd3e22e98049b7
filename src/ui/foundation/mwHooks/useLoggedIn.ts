import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { useToggle } from '../hooks/useToggle';
import { useServiceListener } from './useServiceListener';

export function useLoggedIn(): boolean {
  const [isLoggedIn, { on, off }] = useToggle(mw.bo.isLoggedIn);
  useServiceListener(BackOfficeEvent.LoggedIn, on, () => mw.bo);
  useServiceListener(BackOfficeEvent.LoggedOut, off, () => mw.bo);
  return isLoggedIn;
}
