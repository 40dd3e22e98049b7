import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useOnAppear } from '../../../ui/foundation/navigation/useOnAppear';

/** A guide that is opened again also marks what has been set to record on another device since. */
export function useFreshRecordingStates(): void {
  useOnAppear(() => {
    if (!mw.configuration.isNPVRPossible) return;
    mw.pvr
      .updateRecordingsList()
      .catch((error: unknown) => Log.error('useFreshRecordingStates', 'The marks may be old', error));
  });
}
