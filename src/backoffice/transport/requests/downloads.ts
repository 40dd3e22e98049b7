/*
 * Builds the requests for the downloads of one device, whose id is a segment of each path. Only
 * starting one is barred from being repeated.
 */
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withBody } from '../Vrx8Request';

export function getDownloadsList(deviceId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.getDownloadsList, { deviceId });
}

/** Each one counts towards the account's limits. */
export function startDownload(deviceId: string, assetId: string): Vrx8Request {
  return { ...withBody(requestTo(Vrx8Endpoints.startDownload, { deviceId }), { assetId }), doNotRepeat: true };
}

export function approveDownload(deviceId: string, downloadId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.approveDownload, { deviceId, downloadId });
}

export function deleteDownloads(deviceId: string, ids: readonly string[]): Vrx8Request {
  // The ids go into the body even though this is a DELETE. Removing all has a path of its own, so
  // it needs no list.
  return withBody(requestTo(Vrx8Endpoints.deleteDownloads, { deviceId }), { ids });
}

export function deleteAllDownloads(deviceId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.deleteAllDownloads, { deviceId });
}
