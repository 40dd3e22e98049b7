import type { Configuration } from '../../../app/config/Configuration';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { feedOf, useMirror } from './useMirror';

const configurationChanges = feedOf(
  () => mw.bo,
  BackOfficeEvent.BackOfficeConfigInitialized,
  BackOfficeEvent.BackOfficeConfigChanged,
);

/** A setting that follows the back office. A new `select` takes effect at the next change of the settings. */
export function useConfiguration<Value>(select: (configuration: Configuration) => Value): Value {
  return useMirror(configurationChanges, () => select(mw.configuration));
}
