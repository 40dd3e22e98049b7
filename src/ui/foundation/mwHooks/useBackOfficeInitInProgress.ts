import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { useEventListener } from '../hooks/useEventListener';
import { useToggle } from '../hooks/useToggle';
import { useServiceListener } from './useServiceListener';

export function useBackOfficeInitInProgress(): boolean {
  const [isInProgress, { on, off }] = useToggle(!mw.isConfigurationInitialized);
  useEventListener(MWModulesEmitterEvent.Reinitialized, on, mw.modulesEmitter);
  useServiceListener(BackOfficeEvent.BackOfficeChange, on, () => mw.bo);
  useServiceListener(BackOfficeEvent.BackOfficeChanged, off, () => mw.bo);
  useServiceListener(BackOfficeEvent.BackOfficeChangeFailed, off, () => mw.bo);
  return isInProgress;
}
