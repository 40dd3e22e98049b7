/*
 * Runs the download manager between a demo operator's back office and a scripted device, and
 * compares what each side holds afterwards. A test puts records on either side, then calls
 * `start`, which initializes a manager over them. `device.change` plays the part of the transfer,
 * and `stage.control` makes single endpoints fail. Both sides outlive a manager, so a second
 * `start` in a test stands for the next launch of the application.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../operator/accounts';
import { signedInAtOperator } from '../../../operator/testing/adapterAtOperator';
import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { DownloadEvent } from '../../model/downloads/downloadTypes';
import { ContentObject } from '../../model/media/ContentObject';
import { TitleObject } from '../../model/media/TitleObject';
import { DownloadStatus } from '../../platform/downloads';
import { ScriptedDownloads } from '../../platform/fake/ScriptedDownloads';
import { platformServices } from '../../platform/platformServices';
import { scheduleDownload } from '../../playback/onDemand/DownloadUtils';
import { storedDownload } from '../../testing/downloadRecords';
import { failure } from '../../testing/failure';
import { DownloadManager } from './DownloadManager';

const service = 'download-manager';
const { Complete, Downloaded, Failed, InProgress } = DownloadStatus;

let stage: Awaited<ReturnType<typeof signedInAtOperator>>;
let device: ScriptedDownloads;

beforeEach(async () => {
  stage = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  // `switchOn` is a constant declared further down. It can be used here because this callback runs
  // after the module has been evaluated.
  switchOn(true);
  vi.spyOn(boProxy, 'playbackSessionManager', 'get').mockReturnValue(stage.adapter.getPlaybackSessionManager());
  device = new ScriptedDownloads();
  // Each account has a store of its own.
  await device.initialize(`Corandel/Prod/${boProxy.sso.getIdentity().id}`);
  Object.assign(platformServices, { downloads: device });
});

const switchOn = (isOn: boolean) => vi.spyOn(mw.configuration, 'isDownloadEnabled', 'get').mockReturnValue(isOn);

/** As each start of the application does. `news` tells what its screens hear. */
async function start() {
  const manager = new DownloadManager();
  Object.assign(mw, { downloadManager: manager });
  const news: string[] = [];
  // Both listeners are in place before `initialize`, so that `news` also holds what is announced
  // during the start.
  manager.on(DownloadEvent.DownloadChanged, ({ id, status }) => news.push(`${id} ${status}`));
  manager.on(DownloadEvent.DownloadRemoved, ({ id }) => news.push(`${id} is gone`));
  await manager.initialize();
  const statusOf = (id: string) => manager.findDownload(id)?.status;
  return { manager, news, statusOf };
}

const listAtBackOffice = async () =>
  (await stage.adapter.getDownloadsList(stage.device)).map(({ assetId, status }) => `${assetId} ${status}`);

it('leaves at a start what both sides know, and approves what has come since the last one', async () => {
  // Film-1 ends up approved on both sides, and film-2 has arrived but awaits its approval. Film-3
  // is known to the back office alone, film-4 to the device alone. The start approves film-2 and
  // drops the two that only one side knows.
  for (const id of ['film-1', 'film-2', 'film-3']) await stage.adapter.startDownload(id);
  await stage.adapter.approveDownload('film-1');
  for (const id of ['film-1', 'film-2', 'film-4']) device.keep(storedDownload({ id, status: Downloaded }));

  const { manager, statusOf } = await start();
  expect([statusOf('film-1'), statusOf('film-2'), statusOf('film-4')]).toEqual([Complete, Complete, undefined]);
  expect((await manager.getDownloads()).map(({ id }) => id)).toEqual(['film-1', 'film-2']);
  expect(await listAtBackOffice()).toEqual(['film-1 APPROVED', 'film-2 APPROVED']);
});

it('asks again at the next start for an approval that an outage has prevented', async () => {
  await stage.adapter.startDownload('film-1');
  device.keep(storedDownload({ id: 'film-1', status: InProgress }));
  const first = await start();
  await stage.control.cause({ kind: 'refuse', service, endpoint: 'approveDownload' });
  device.change('film-1', { status: Downloaded, progress: 100 });
  // The list has to match as a whole, so any other status announced before the failure would break
  // the test. The timeout is in milliseconds and replaces the one second that `waitFor` allows by
  // default.
  await vi.waitFor(() => expect(first.news).toEqual([`film-1 ${Failed}`]), 20_000);
  first.manager.uninitialize();

  await stage.control.clearTroubles();
  const { statusOf } = await start();
  expect(statusOf('film-1')).toBe(Complete);
});

it('plays without a network what was approved before', async () => {
  device.keep(storedDownload({ id: 'film-1', status: Downloaded }, { approved: true }));
  await stage.control.cause({ kind: 'status', status: 400, service, endpoint: 'getDownloadsList' });
  // `start` would reject together with `initialize` and hand out no manager. The manager assigns
  // its `DeviceDownloads` before it awaits `open`, and keeps it when that rejects, so the title
  // can still be found.
  const manager = new DownloadManager();
  await expect(manager.initialize()).rejects.toThrow();
  expect(manager.findDownload('film-1')?.isPlayable()).toBe(true);
});

it('downloads a title, and deletes it at once, and at the back office no later than at the next start', async () => {
  const { manager, news, statusOf } = await start();
  const film = Object.assign(new TitleObject('film-1', 'Film'), {
    getPlayable: () => new ContentObject('film-1'),
  });
  // Sets the value on the object itself, where `Object.assign` would call a setter, or throw if
  // there were only a getter.
  Object.defineProperty(film, 'isDownloadable', { value: true });
  await scheduleDownload(film);
  device.change('film-1', { status: Downloaded, progress: 100 });
  await vi.waitFor(() => expect(statusOf('film-1')).toBe(Complete));
  expect(await listAtBackOffice()).toEqual(['film-1 APPROVED']);

  // Just one deletion fails. `removeDownloads` has to resolve all the same and empty the device,
  // while the back office goes on listing film-1. The next start then finds it at the back office
  // alone and deletes it, like film-3 in the first test.
  await stage.control.cause({ kind: 'status', status: 400, service, endpoint: 'deleteDownloads', times: 1 });
  await manager.removeDownloads(['film-1']);
  expect(news.at(-1)).toBe('film-1 is gone');
  expect([statusOf('film-1'), await device.getDownloads()]).toEqual([undefined, []]);
  expect(await listAtBackOffice()).toEqual(['film-1 APPROVED']);
  manager.uninitialize();
  await start();
  expect(await listAtBackOffice()).toEqual([]);
});

it('approves once more what was lost after its approval and has been fetched again', async () => {
  await stage.adapter.startDownload('film-1');
  await stage.adapter.approveDownload('film-1');
  device.keep(storedDownload({ id: 'film-1', status: Downloaded }, { approved: true }));
  const { manager, statusOf } = await start();
  // Until here both sides hold the approval. The failure and the restart have to lead to
  // `Complete` a second time.
  device.change('film-1', { status: Failed }, 7);
  await manager.restartDownload('film-1');
  device.change('film-1', { status: Downloaded, progress: 100 });
  await vi.waitFor(() => expect(statusOf('film-1')).toBe(Complete));
});

// Each row breaks one condition that `initialize` checks. The second entry is the type of error
// expected, `undefined` where it ends quietly.
it.each([
  ['does nothing where the operator has none', undefined, () => switchOn(false)],
  [
    'needs a registered device',
    MWErrorType.ImproperConfiguration,
    () => Object.assign(mw.customer, { currentDevice: null }),
  ],
  [
    'needs a module in the device',
    MWErrorType.NotImplemented,
    () => Object.assign(platformServices, { downloads: undefined }),
  ],
])('%s', async (_, type, prepare) => {
  prepare();
  const manager = new DownloadManager();
  const outcome = await manager.initialize().catch((error: unknown) => error);
  expect(MWError.cast(outcome)?.type).toBe(type);
  // In these rows `initialize` ends before it creates a `DeviceDownloads`, so `require` refuses
  // the call.
  await expect(manager.restartDownload('film-1')).rejects.toMatchObject(failure('NotSupported'));
});
