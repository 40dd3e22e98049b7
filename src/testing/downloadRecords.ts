import type { StoredDownload, StoredFacts } from '../platform/downloads';
import { DownloadStatus } from '../platform/downloads';

/** As a device keeps it, with what is left of it filled in. */
export function storedDownload(record: Partial<StoredDownload> = {}, data: Partial<StoredFacts> = {}): StoredDownload {
  const { id = 'film' } = record;
  return {
    id,
    url: `https://stream.example/${id}`,
    drmParameters: {},
    mediaSize: 0,
    status: DownloadStatus.Registered,
    progress: 0,
    ...record,
    data: {
      downloadId: id,
      contentId: id,
      name: id,
      duration: 0,
      isAdult: false,
      parentalRatings: [],
      approved: false,
      errorCode: 0,
      ...data,
    },
  };
}
