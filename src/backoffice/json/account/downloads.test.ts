import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { MOST_DOWNLOADS_ON_DEVICE } from '../../../../operator/backOffice/downloadHandlers';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { Device } from '../../../model/account/Device';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { failure } from '../../../testing/failure';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';

it('registers, approves and deletes the downloads of a device', async () => {
  const { adapter, device } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  const id = await adapter.startDownload('film-1');
  await adapter.startDownload('film-2');
  await adapter.approveDownload(id);
  await expect(adapter.approveDownload(id)).rejects.toMatchObject(failure('HttpConflict'));
  await adapter.deleteDownloads(device, []);
  expect(await adapter.getDownloadsList(device)).toEqual([
    { assetId: 'film-1', status: 'APPROVED' },
    { assetId: 'film-2', status: 'UNAPPROVED' },
  ]);

  await adapter.deleteDownloads(device, [id]);
  expect(await adapter.getDownloadsList(device)).toMatchObject([{ assetId: 'film-2' }]);
  await adapter.deleteAllDownloads(device);
  expect(await adapter.getDownloadsList(device)).toEqual([]);
});

it('tells which limit is in the way', async () => {
  const { adapter } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  const moveTo = async (deviceId: string) => {
    await adapter.registerDevice(new Device(deviceId, deviceId));
    bindFakeAdapterContext({ viewer: { deviceId } });
  };
  for (let count = 1; count <= MOST_DOWNLOADS_ON_DEVICE; count++) await adapter.startDownload(`show-${count}`);
  await expect(adapter.startDownload('film-1')).rejects.toMatchObject(failure('DownloadDeviceLimit'));
  await moveTo('phone');
  await expect(adapter.startDownload('show-1')).rejects.toMatchObject(failure('DownloadTitleLimit'));
  await adapter.startDownload('film-1');
  await moveTo('tablet');
  await expect(adapter.startDownload('film-2')).rejects.toMatchObject(failure('DownloadDevicesLimit'));
  bindFakeAdapterContext({ viewer: { deviceId: undefined } });
  await expect(adapter.startDownload('film-2')).rejects.toMatchObject(failure('ImproperConfiguration'));
});

it.each([[{}], [null], [[{ assetId: 'film-1' }, { status: 'APPROVED' }]]])(
  'does not take %j for the list, after which the device would delete what is missing',
  async (answer) => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on('downloads', jsonResponse(answer));
    await expect(adapter.getDownloadsList(new Device('tv', ''))).rejects.toMatchObject(failure('BOBadResponse'));
  },
);

it('reads an id that is a number, and takes nothing but an approval for one', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('downloads', jsonResponse({ id: 42, status: 'UNAPPROVED' }));
  expect(await adapter.startDownload('film-1')).toBe('42');
  await expect(adapter.approveDownload('42')).rejects.toThrow('Invalid approve download status');
});
