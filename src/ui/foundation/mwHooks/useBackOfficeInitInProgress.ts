import { useEffect } from 'react';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { useToggle } from '../hooks/useToggle';
import { useServiceListener } from './useServiceListener';

export function useBackOfficeInitInProgress(): boolean {
  const [isInProgress, { on, off }] = useToggle(!mw.isConfigurationInitialized);
  useEffect(() => mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, on), [on]);
  useServiceListener(BackOfficeEvent.BackOfficeChange, on, () => mw.bo);
  useServiceListener(BackOfficeEvent.BackOfficeChanged, off, () => mw.bo);
  useServiceListener(BackOfficeEvent.BackOfficeChangeFailed, off, () => mw.bo);
  return isInProgress;
}
