import type { JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';

export function getDownloadsList(deviceId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.getDownloadsList, { deviceId });
}

/** Each one counts towards the account's limits. */
export function startDownload(deviceId: string, assetId: string): JsonRequest {
  return { ...withBody(requestTo(Vrx8Endpoints.startDownload, { deviceId }), { assetId }), doNotRepeat: true };
}

export function approveDownload(deviceId: string, downloadId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.approveDownload, { deviceId, downloadId });
}

export function deleteDownloads(deviceId: string, ids: readonly string[]): JsonRequest {
  return withBody(requestTo(Vrx8Endpoints.deleteDownloads, { deviceId }), { ids });
}

export function deleteAllDownloads(deviceId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.deleteAllDownloads, { deviceId });
}
