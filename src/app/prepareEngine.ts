import { Log } from '../core/log';
import { SECOND_MS } from '../core/time';
import { isAndroid, isATV, isTVOS } from '../platform/flags';
import { getPlatformFeatures } from '../platform/platformFeatures';
import { platformServices } from '../platform/platformServices';

const TAG = 'bootstrap';

const INTERACTION_DEADLINE_MS = 100;
const GARBAGE_COLLECTION_PERIOD_MS = 30 * SECOND_MS;
const KNOWN_WARNINGS = ['Setting a timer', 'Task orphaned for request', 'Require cycle', 'VirtualizedLists'];

/** The settings that hold for the whole process. A browser has none of these facilities. */
export function prepareEngine(): void {
  const { ads, scriptEngine } = platformServices;
  ads?.initialize(Boolean(getPlatformFeatures().AdMobAppId)).catch((error) => Log.error(TAG, 'ads:', error));
  if (!scriptEngine) return;

  scriptEngine.setInteractionDeadline?.(INTERACTION_DEADLINE_MS);
  // A remote control can't dismiss a warning.
  scriptEngine.ignoreWarnings?.(isTVOS || isATV ? 'all' : KNOWN_WARNINGS);
  if (!isAndroid) return;
  Log.info(TAG, 'starting periodic enforced GC, global.gc() available:', scriptEngine.collectGarbage !== undefined);
  setInterval(() => {
    Log.debug(TAG, 'enforcing GC');
    scriptEngine.collectGarbage?.();
  }, GARBAGE_COLLECTION_PERIOD_MS);
}
