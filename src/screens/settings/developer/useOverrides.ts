import { useState } from 'react';
import type { ConfigValue } from '../../../app/config/developerLayer';
import { keepOverridable, listValues, withoutValue, withValue } from '../../../app/config/developerLayer';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { queued } from '../../../core/queued';
import { useAsyncUpdater } from '../../../ui/foundation/hooks/useAsyncUpdater';
import { tellSettingsError } from '../../../ui/frame/settings/useProfileSettings';

type Path = ConfigValue['path'];

export interface OverridableValue extends ConfigValue {
  readonly name: string;
  /** What is stored in its place, if anything. */
  readonly override?: ConfigValue;
  /** The next start brings another value. */
  readonly isPending: boolean;
}

const isSame = (first: unknown, second: unknown) => JSON.stringify(first) === JSON.stringify(second);

const nameOf = (path: Path) => path.join('.');

/** Taken back since the start, by their names. Until the next one they are still in force. */
const restored = new Set<string>();

/** One change at a time, because each stores the whole layer. */
const changeLayer = queued(async (change: (layer: unknown) => object) => {
  await mw.configuration.saveDevConfig(change(await mw.configuration.getDevConfig()));
});

/** All settings that can be overridden, as they are in force, with what the developer has stored for the next start. */
export function useOverrides() {
  const [inForce] = useState(() => listValues(keepOverridable(mw.configuration.getConfig())));
  const { state: layer, update } = useAsyncUpdater(
    () => mw.configuration.getDevConfig(),
    (error) => Log.error('SettingsZvfdOverride', 'The overrides can’t be read', error),
  );
  const stored = new Map(listValues(layer).map((override) => [nameOf(override.path), override]));

  const change = async (path: Path, isRestored: boolean, edit: (layer: unknown) => object) => {
    try {
      await changeLayer(edit);
      if (isRestored) restored.add(nameOf(path));
      else restored.delete(nameOf(path));
      await update();
    } catch (error) {
      Log.error('SettingsZvfdOverride', 'The override was not stored', error);
      await tellSettingsError(error);
    }
  };
  return {
    values: inForce.map(({ path, value }): OverridableValue => {
      const name = nameOf(path);
      const override = stored.get(name);
      return { name, path, value, override, isPending: override ? !isSame(override.value, value) : restored.has(name) };
    }),
    override: (path: Path, value: unknown) => change(path, false, (former) => withValue(former, path, value)),
    restore: (path: Path) => change(path, true, (former) => withoutValue(former, path)),
  };
}
