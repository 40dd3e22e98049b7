import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { readRecord } from '../../../core/wire';
import type { Device } from '../../../model/account/Device';
import { adapterContext } from '../../core/AdapterContext';
import type { BODownload } from '../../core/adapter/DownloadOperations';
import { BODownloadStatus } from '../../core/adapter/DownloadOperations';
import { handleStartDownloadError } from '../errors/downloadErrors';
import { downloadsFromJson } from '../mappers/downloadMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const TAG = 'Vrx8Downloads';

export async function getDownloadsList({ vrx8Requester }: Vrx8CatalogAdapter, device: Device): Promise<BODownload[]> {
  return downloadsFromJson(await vrx8Requester.sendRequest(Vrx8Api.getDownloadsList(device.id)));
}

export async function startDownload({ vrx8Requester }: Vrx8CatalogAdapter, mediaId: string): Promise<string> {
  const request = Vrx8Api.startDownload(getCurrentDeviceId(), mediaId);
  const json = await vrx8Requester.sendRequest(request).catch(handleStartDownloadError);
  Log.debug(TAG, 'Successfully registered download in BO, response:', json);
  return readRecord(json, 'download').id('id');
}

export async function approveDownload({ vrx8Requester }: Vrx8CatalogAdapter, downloadId: string): Promise<void> {
  const json = await vrx8Requester.sendRequest(Vrx8Api.approveDownload(getCurrentDeviceId(), downloadId));
  if (fieldsOf(json).status !== BODownloadStatus.Approved) {
    throw new MWError(MWErrorType.UnknownError, 'Invalid approve download status', undefined, json);
  }
  Log.debug(TAG, 'Successfully approved download in BO, response:', json);
}

export async function deleteDownloads(
  adapter: Vrx8CatalogAdapter,
  device: Device,
  ids: readonly string[],
): Promise<void> {
  await adapter.vrx8Requester.sendRequest(Vrx8Api.deleteDownloads(device.id, ids));
}

export async function deleteAllDownloads({ vrx8Requester }: Vrx8CatalogAdapter, device: Device): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.deleteAllDownloads(device.id));
}

function getCurrentDeviceId(): string {
  const { deviceId } = adapterContext.viewer;
  if (!deviceId) throw new MWError(MWErrorType.ImproperConfiguration, 'Device is null!');
  return deviceId;
}
