import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { useEventListener } from '../hooks/useEventListener';
import { useToggle } from '../hooks/useToggle';
import { useServiceListener } from './useServiceListener';

export function useLoggedIn(): boolean {
  const [isLoggedIn, { on, off }] = useToggle(mw.bo.isLoggedIn);
  useServiceListener(BackOfficeEvent.LoggedIn, on, () => mw.bo);
  useServiceListener(BackOfficeEvent.LoggedOut, off, () => mw.bo);
  // A start that is tried again after an error drops the session without a word.
  useEventListener(MWModulesEmitterEvent.Reinitialized, off, mw.modulesEmitter);
  return isLoggedIn;
}
