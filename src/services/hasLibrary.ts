import { mw } from '../core/mw';
import { isMobile } from '../platform/flags';

/** Whether the viewer can have anything in the library. Big screens list no downloads there. */
export function hasLibrary(): boolean {
  return mw.configuration.isNPVRPossible || (isMobile && mw.downloadManager.isAvailable);
}
