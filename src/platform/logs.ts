import { Log } from '../core/log';
import { platformServices } from './platformServices';

/** None where the platform keeps no log files, as in a browser. */
export async function getLogPaths(): Promise<readonly string[]> {
  return platformServices.logFiles?.getLogPaths() ?? [];
}

export async function syncLogFiles(): Promise<void> {
  await platformServices.logFiles?.syncLogFiles();
}

export function setLimitPerLogEnabled(isEnabled: boolean): void {
  Log.setLimitEnabled(isEnabled);
  platformServices.logFiles?.setLimitPerLogEnabled(isEnabled);
}
