import { BODownloadStatus } from '../../src/backoffice/core/adapter/DownloadOperations';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { DownloadLimitCode } from '../../src/backoffice/json/protocol/errorCodes';
import type { Device, Household } from '../household/Household';
import { orNotFound, Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText, requireTexts } from '../server/request';
import type { BackOfficeHandlers } from './call';
import { requireAsset } from './call';
import { requireDevice } from './deviceHandlers';

export const MOST_DOWNLOADS_ON_DEVICE = 10;
const MOST_DOWNLOADING_DEVICES = 2;

/** A device holds a title once, so a download goes by the id of its asset. */
export const downloadHandlers = {
  getDownloadsList: (call, { deviceId }) =>
    [...requireDevice(call, deviceId).downloads].map(([assetId, isApproved]) => downloadJson(assetId, isApproved)),

  startDownload(call, { deviceId }) {
    const device = requireDevice(call, deviceId);
    const { uid } = requireAsset(call, requireText(jsonBodyOf(call.request).assetId, 'assetId'));
    const limit = findLimitInTheWay(call.household, device, uid);
    if (limit)
      throw new Refusal(HttpStatus.Forbidden, 'A download limit is reached', undefined, { status: `${limit}` });
    device.downloads.set(uid, false);
    return downloadJson(uid, false);
  },

  approveDownload(call, { deviceId, downloadId }) {
    const { downloads } = requireDevice(call, deviceId);
    const isApproved = orNotFound(downloads.get(downloadId), 'download');
    if (isApproved) throw new Refusal(HttpStatus.Conflict, 'Approved already');
    downloads.set(downloadId, true);
    return downloadJson(downloadId, true);
  },

  deleteDownloads(call, { deviceId }) {
    const { downloads } = requireDevice(call, deviceId);
    for (const id of requireTexts(jsonBodyOf(call.request).ids, 'ids')) downloads.delete(id);
  },

  deleteAllDownloads: (call, { deviceId }) => requireDevice(call, deviceId).downloads.clear(),
} satisfies Partial<BackOfficeHandlers>;

/** A title may lie on one device at a time. */
function findLimitInTheWay({ devices }: Household, device: Device, assetId: string): DownloadLimitCode | undefined {
  if (device.downloads.has(assetId)) return undefined;
  const others = [...devices.values()].filter((other) => other !== device && other.downloads.size > 0);
  if (others.length >= MOST_DOWNLOADING_DEVICES) return DownloadLimitCode.DownloadDevicesLimit;
  if (others.some(({ downloads }) => downloads.has(assetId))) return DownloadLimitCode.DownloadTitleLimit;
  return device.downloads.size >= MOST_DOWNLOADS_ON_DEVICE ? DownloadLimitCode.DownloadDeviceLimit : undefined;
}

function downloadJson(assetId: string, isApproved: boolean): object {
  return { id: assetId, assetId, status: isApproved ? BODownloadStatus.Approved : BODownloadStatus.Unapproved };
}
