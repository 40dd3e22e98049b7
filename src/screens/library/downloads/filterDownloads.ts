import type { DownloadObject } from '../../../model/downloads/DownloadObject';
import { DownloadsFilter } from '../../../model/downloads/downloadTypes';
import { DownloadStatus } from '../../../platform/downloads';

export function filterDownloads(filter: DownloadsFilter, { status }: DownloadObject): boolean {
  if (filter === DownloadsFilter.All) return true;
  return status === (filter === DownloadsFilter.Completed ? DownloadStatus.Complete : DownloadStatus.Failed);
}
