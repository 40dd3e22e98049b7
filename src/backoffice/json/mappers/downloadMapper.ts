import { readList, readRecord } from '../../../core/wire';
import type { BODownload } from '../../core/adapter/DownloadOperations';
import { BODownloadStatus } from '../../core/adapter/DownloadOperations';

/** All or nothing, unlike other lists: a download that is missing here is deleted from the device. */
export function downloadsFromJson(json: unknown): BODownload[] {
  return readList(json, 'downloads').map((entry) => {
    const wire = readRecord(entry, 'download');
    const isApproved = wire.fields.status === BODownloadStatus.Approved;
    return {
      assetId: wire.id('assetId'),
      status: isApproved ? BODownloadStatus.Approved : BODownloadStatus.Unapproved,
    };
  });
}
