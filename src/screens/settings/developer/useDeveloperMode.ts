import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { developerMode } from '../../../services/developer/developerMode';
import { DeveloperModeEvent } from '../../../services/developer/developerModeEvents';
import type { StoredSwitch } from '../../../services/developer/storedSwitches';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';

const { work } = developerMode;

const report = (error: unknown) => Log.error('DeveloperMode', 'A switch was not changed', error);

const switches = {
  isOn: (name: StoredSwitch) => developerMode.isOn(name),
  async toggle(name: StoredSwitch) {
    const isOn = !developerMode.isOn(name);
    await work.run((its) => its.set(name, isOn)).catch(report);
    // Whoever ends the mode wants the application as everybody has it, from the next start on.
    if (name === 'enabled' && !isOn) await mw.configuration.saveDevConfig({}).catch(report);
  },
  isProfilingScripts: () => work.current?.jsProfilingEnabled ?? false,
  toggleScriptProfiling: () => work.run((its) => its.setJSProfilingEnabled(!its.jsProfilingEnabled)).catch(report),
};

/** The switches as they stand. Each shows a change once it has happened. */
export function useDeveloperMode() {
  const { forceUpdate } = useForceUpdate();
  useEventListener(DeveloperModeEvent.Change, forceUpdate, developerMode);
  return switches;
}
