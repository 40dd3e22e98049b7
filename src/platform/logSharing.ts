import { MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { isMobile } from './flags';
import type { LogFilePart } from './logFiles';
import { loadLogFiles } from './logs';

/** None where the platform keeps no log files. */
export async function getLogPaths(): Promise<readonly string[]> {
  return (await loadLogFiles())?.getLogPaths() ?? [];
}

export function setLimitPerLogEnabled(isEnabled: boolean): void {
  Log.setLimitEnabled(isEnabled);
  loadLogFiles().then(
    (files) => files?.setLimitPerLogEnabled(isEnabled),
    (error: unknown) => Log.warn('Logs', 'The log files keep their limit', error),
  );
}

/** Phones and tablets have a share sheet. Elsewhere the files go to a log server, and are deleted once they are there. */
export async function shareLogs(title: string, logServerAddress?: string): Promise<void> {
  const files = await loadLogFiles();
  if (!files) throw notSupported('Sharing the logs');
  await files.syncLogFiles();
  if (isMobile) return files.share(title);
  if (!logServerAddress) throw new MWError(MWErrorType.InvalidParameter, 'Log server address is empty');
  const paths = await files.getLogPaths();
  const form = paths.map(
    (uri): LogFilePart => ({ name: uri.slice(uri.lastIndexOf('/') + 1), uri, type: 'text/plain' }),
  );
  await files.upload(form, logServerAddress);
  await files.remove(paths);
}
