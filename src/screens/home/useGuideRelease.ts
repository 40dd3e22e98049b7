import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useFirstPause } from '../../ui/kit/input/useFirstPause';

const TAG = 'HomeScreen';

/** Long enough for the other rows in sight, and their pictures, to have been asked for first. */
const REST_MS = 1000;

/** The full refresh of the guide stays off the path of the start: it waits until the rows are there and at rest. */
export function useGuideRelease(areRowsReady: boolean): void {
  useFirstPause(areRowsReady, REST_MS, releaseGuide);
}

function releaseGuide(): void {
  Log.info(TAG, 'Swimlanes are ready - unblocking EPG refresh');
  mw.catalog.unblockIdleActions().catch((error) => Log.error(TAG, 'Unblocking idle actions failed', error));
}
