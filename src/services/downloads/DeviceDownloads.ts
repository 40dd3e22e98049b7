/*
 * Keeps a viewer's downloads in step between the device, the back office and the objects held in
 * memory. `open` reads the device first and then compares it with the back office's list. A new
 * download goes through `createSession`, which obtains the licence and registers it, and then
 * `start`, which hands it to the device. Later reports from the device arrive in `onChange`, which
 * asks for approval once the content is there and tells the listeners. Since nearly every step
 * waits for something, `isDisposed` is checked again after waits before shared state is touched.
 */
import { BODownloadStatus } from '../../backoffice/core/adapter/DownloadOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { SessionTerminationReason } from '../../backoffice/core/playback/playbackSessionEvents';
import { CancelResponse } from '../../core/cancellation';
import type { EventEmitter, Unsubscribe } from '../../core/EventEmitter';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { doNothing } from '../../core/stableDefaults';
import { DownloadObject } from '../../model/downloads/DownloadObject';
import type { DownloadEvents } from '../../model/downloads/downloadTypes';
import { DownloadEvent, RetryApprovalErrorType } from '../../model/downloads/downloadTypes';
import { isContent } from '../../model/media/guards';
import type {
  DownloadApproval,
  DownloadChange,
  DownloadedTracks,
  DownloadModule,
  StoredDownload,
} from '../../platform/downloads';
import { DownloadStatus } from '../../platform/downloads';
import { LicenceSession } from '../../playback/controller/LicenceSession';
import type { DownloadRequest, DownloadSession } from './downloadSession';
import { cancelNotification, notifyOfDownload } from './notifyOfDownload';

const TAG = 'DownloadManager';

/** The failures of an approval that pass. It is asked for again at the next start. */
const PASSING = new Map<MWErrorType, RetryApprovalErrorType>([
  [MWErrorType.HttpTimeout, RetryApprovalErrorType.HttpTimeout],
  [MWErrorType.SSOTokenEndpointNotResponding, RetryApprovalErrorType.HttpTimeout],
  [MWErrorType.SSOConfigurationNotResponding, RetryApprovalErrorType.HttpTimeout],
  [MWErrorType.SSOUserInfoNotResponding, RetryApprovalErrorType.HttpTimeout],
  [MWErrorType.NetworkNoConnection, RetryApprovalErrorType.NetworkNoConnection],
  [MWErrorType.NetworkRequestFailed, RetryApprovalErrorType.NetworkRequestFailed],
  [MWErrorType.SSOTokenEndpointNotAccessible, RetryApprovalErrorType.NetworkRequestFailed],
  [MWErrorType.SSOConfigurationNotAccessible, RetryApprovalErrorType.NetworkRequestFailed],
  [MWErrorType.SSOUserInfoNotAccessible, RetryApprovalErrorType.NetworkRequestFailed],
  [MWErrorType.BOInvalidAuthentication, RetryApprovalErrorType.BOInvalidAuthentication],
]);

/**
 * One object serves all approvals, as `store` copies its fields and does not keep it.
 */
const APPROVED: DownloadApproval = { approved: true, errorCode: 0 };

/**
 * Makes a handler for `catch`, so that a failed clean-up ends in the log and not with the caller.
 */
const logFailure = (what: string) => (error: unknown) => Log.error(TAG, what, error);

/**
 * The downloads of one viewer, for as long as they are signed in. The device keeps them, and the back office has a list
 * of its own, by which it approves each that has arrived. Only then can it be watched.
 */
export class DeviceDownloads {
  /**
   * By media id. `find` and `getAll` hand out these very objects, and `onChange` and `store`
   * change them in place.
   */
  private readonly held = new Map<string, DownloadObject>();
  private readonly cleanups: Unsubscribe[] = [];
  /** These two never reject. The first ends when the device has told what it has. */
  private opening: Promise<void> = Promise.resolve();
  /** Whatever began during it would look lost to one of its two sides. */
  private comparison: Promise<void> = Promise.resolve();
  /** After a sign-out `mw` and `boProxy` are the next viewer's, and work under way must leave them alone. */
  private isDisposed = false;

  constructor(
    private readonly device: DownloadModule,
    private readonly events: EventEmitter<DownloadEvents>,
  ) {}

  /**
   * Notifies `Initialized` twice: when the device has been read, and when the comparison is over.
   * Both also happen after a failure, because of `finally`. The promise returned does reject then,
   * unlike the two kept in fields.
   */
  open(): Promise<void> {
    const { events } = this.device;
    // Listening starts before the store is opened, so that a change reported during the opening is
    // not missed.
    this.cleanups.push(
      events.on('downloadChanged', (change) => void this.onChange(change)),
      events.on('deviceStorageLow', () => {
        Log.error(TAG, 'Insufficient storage');
        this.events.notify(DownloadEvent.DeviceStorageLow);
      }),
    );
    const tell = () => {
      if (!this.isDisposed) this.events.notify(DownloadEvent.Initialized);
    };
    const opening = this.openStore().finally(tell);
    this.opening = opening.catch(doNothing);
    // If the opening fails, the comparison is skipped. With nothing read, everything on the back
    // office's list would seem lost and be deleted there.
    const comparison = opening.then(() => this.compare()).finally(tell);
    this.comparison = comparison.catch(doNothing);
    return comparison;
  }

  dispose(): void {
    this.isDisposed = true;
    // `splice` empties the list as it hands it over, so a second call finds nothing left to undo.
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.held.clear();
  }

  find(id: string): DownloadObject | undefined {
    return this.held.get(id);
  }

  /** Asks the device, which alone knows how large they have become. */
  async getAll(): Promise<readonly DownloadObject[]> {
    // Waits for the device only and not for the comparison, which depends on the back office.
    // After `dispose` the answer is an empty list.
    await this.opening;
    await this.readDevice();
    return [...this.held.values()];
  }

  async createSession(request: DownloadRequest): Promise<DownloadSession> {
    await this.comparison;
    // The viewer may have signed out during the wait, and the session would then be opened for the
    // next one.
    if (this.isDisposed) throw new CancelResponse();
    const { playbackSessionManager } = boProxy;
    const session = await playbackSessionManager.createSession({ ...request, offline: true });
    try {
      const asset = session.getCurrentAsset();
      const drmSession = await new LicenceSession().open(asset, { ...request, session });
      // The back office is told last, so a licence that can't be had leaves no entry on its list.
      return { ...request, asset, drmSession, id: await boProxy.bo.startDownload(request.media.id) };
    } catch (error) {
      // Not awaited, and its own failure is only logged, so the caller gets the error that stopped
      // the download.
      playbackSessionManager
        .destroySession(session, SessionTerminationReason.Other)
        .catch(logFailure('Error terminating offline playback session:'));
      throw error;
    }
  }

  async start(session: DownloadSession, tracks: DownloadedTracks): Promise<string> {
    const { media, playable, asset, drmSession = {} } = session;
    // Both checks come before the device is asked for anything, so a refused session leaves
    // nothing behind on it.
    if (!isContent(playable)) throw refusal('session.playable has no content');
    if (!asset.streamId) throw refusal('no streamId for asset');
    const download: StoredDownload = {
      id: media.id,
      url: asset.url,
      drmParameters: drmSession,
      mediaSize: 0,
      status: DownloadStatus.Registered,
      progress: 0,
      data: {
        downloadId: session.id,
        contentId: asset.streamId,
        name: media.name,
        approved: false,
        errorCode: 0,
        isAdult: media.isAdult,
        parentalRatings: media.pcRatings,
        duration: playable.duration,
      },
    };
    await this.device.startDownload(download, tracks);
    // `dispose` has emptied the map by now, and it must stay empty.
    if (this.isDisposed) return media.id;
    // A download of the same media that is already held is updated, and a new object is made only
    // for an unknown id.
    this.held.set(media.id, this.held.get(media.id)?.update(download) ?? new DownloadObject(download));
    this.announce(media.id);
    return media.id;
  }

  async restart(id: string): Promise<void> {
    // What has kept it from being approved would stay with it.
    if (this.held.get(id)?.errorCode) await this.device.setDownloadProperties(id, { approved: false, errorCode: 0 });
    await this.device.restartDownload(id);
  }

  /** What the device has deleted is gone, also without a network: the next start removes it at the back office. */
  async remove(ids: readonly string[]): Promise<void> {
    const { currentDevice } = mw.customer;
    // Checked before anything is deleted, because the back office can't be told without the
    // device.
    if (!currentDevice) throw new MWError(MWErrorType.InvalidParameter, 'no current device');
    for (const id of ids) cancelNotification(id);
    for (const id of ids) {
      // One at a time, so that memory and listeners follow what is really gone. If the third of
      // three fails, the first two have been announced, the error goes to the caller, and the back
      // office still lists them until the next comparison.
      await this.device.removeDownloads([id]);
      if (this.isDisposed) return;
      this.held.delete(id);
      this.events.notify(DownloadEvent.DownloadRemoved, { id });
    }
    await boProxy.bo.deleteDownloads(currentDevice, ids).catch(logFailure('Error deleting downloads in BO:'));
  }

  /** What is there can be watched from now on, also if the back office is out of reach. */
  private async openStore(): Promise<void> {
    const { zvffProfileName, backOfficeCode } = mw.configuration;
    // The store is named after the profile, the back office and the viewer, so 'p', 'b' and '7'
    // give 'p/b/7'. Viewers with different identities get different names.
    await this.device.initialize(`${zvffProfileName}/${backOfficeCode}/${boProxy.sso.getIdentity().id}`);
    await this.readDevice();
  }

  /** Removes what only one side knows, and approves what has arrived while the application didn't run. */
  private async compare(): Promise<void> {
    const { currentDevice } = mw.customer;
    if (this.isDisposed || !currentDevice) return;
    const listed = await boProxy.bo.getDownloadsList(currentDevice);
    if (this.isDisposed) return;
    // With A approved and B not approved on the list, and B and C held, `lost` is [A], `unlisted`
    // is [C], and B is settled as not approved.
    const approvals = new Map(listed.map(({ assetId, status }) => [assetId, status === BODownloadStatus.Approved]));
    const lost = [...approvals.keys()].filter((id) => !this.held.has(id));
    const unlisted = [...this.held.keys()].filter((id) => !approvals.has(id));
    Log.debug(TAG, 'Removing', lost, 'from the back office and', unlisted, 'from the device');
    // Taken out before the settling below, which goes through what is still held and would
    // otherwise ask for their approval.
    for (const id of unlisted) this.held.delete(id);
    // Each removal catches its own failure, so one side being out of reach does not stop the
    // other. An entry that is `false` counts as done.
    await Promise.all([
      lost.length > 0 &&
        boProxy.bo.deleteDownloads(currentDevice, lost).catch(logFailure('Error deleting downloads in BO:')),
      unlisted.length > 0 &&
        this.device.removeDownloads(unlisted).catch(logFailure('Error deleting downloads in local storage:')),
      ...[...this.held.values()].map((download) => this.settle(download, approvals.get(download.id) === true)),
    ]);
  }

  /**
   * Adds and updates but takes nothing away: a held download that the device no longer reports
   * stays in the map.
   */
  private async readDevice(): Promise<void> {
    const stored = await this.device.getDownloads();
    if (this.isDisposed) return;
    for (const download of stored) {
      if (download.status === DownloadStatus.Removing) continue;
      this.held.set(download.id, this.held.get(download.id)?.update(download) ?? new DownloadObject(download));
    }
  }

  /**
   * Where the two sides differ, the back office wins: its approval is copied, and one it has
   * withdrawn makes the download fail with its old error code. Where they agree, approval is asked
   * for if the content has just arrived or the last attempt failed for a passing reason.
   */
  private async settle(download: DownloadObject, isApproved: boolean): Promise<void> {
    if (download.approved !== isApproved) {
      await this.store(download, isApproved ? APPROVED : { approved: false, errorCode: download.errorCode });
    } else if (download.status === DownloadStatus.Downloaded || download.errorCode in RetryApprovalErrorType) {
      await this.approve(download);
    }
  }

  /** Never rejects: a refusal is a state of the download. */
  private async approve(download: DownloadObject): Promise<void> {
    const approval = await boProxy.bo.approveDownload(download.id).then(
      () => APPROVED,
      (error: unknown) => {
        // A conflict is treated as success, so asking again for the same download does no harm to
        // its state.
        if (isErrorOfType(error, MWErrorType.HttpConflict)) return APPROVED;
        Log.error(TAG, 'Error approving download:', download.id, error);
        const { type } = MWError.fromUnknown(error);
        // A passing failure gets a code that `settle` recognises at the next start: `HttpTimeout`
        // and `SSOTokenEndpointNotResponding` both become the retry code `HttpTimeout`. Other
        // types are stored as they are.
        return { approved: false, errorCode: PASSING.get(type) ?? type };
      },
    );
    if (!this.isDisposed) await this.store(download, approval);
  }

  /** Nothing changes unless the device has noted it: a start without a network must find the same. */
  private async store(download: DownloadObject, approval: DownloadApproval): Promise<void> {
    try {
      // Has to come first: if it rejects, the lines after it are skipped and the object keeps its
      // former state.
      await this.device.setDownloadProperties(download.id, approval);
      download.status = approval.approved ? DownloadStatus.Complete : DownloadStatus.Failed;
      Object.assign(download, approval);
    } catch (error) {
      Log.error(TAG, 'Failed to set properties for download with id', download.id, error);
    }
  }

  private async onChange(change: DownloadChange): Promise<void> {
    const { id, status, progress, error = 0 } = change;
    const download = this.held.get(id);
    // The device may report a download that is not held, for instance before the store has been
    // read. Listeners get such a change as it came.
    if (!download) return this.events.notify(DownloadEvent.DownloadChanged, change);
    // A copy, because the object itself is changed below and `notifyOfDownload` needs both states.
    const before = { status: download.status, progress: download.progress };
    download.progress = progress;
    // Takes over the error too, which is 0 when none is reported. A repeated `Downloaded` for a
    // download that is already `Downloaded` or `Complete` enters neither branch, so it can't undo
    // an approval.
    if (status !== DownloadStatus.Downloaded) Object.assign(download, { status, errorCode: error });
    else if (before.status !== DownloadStatus.Downloaded && before.status !== DownloadStatus.Complete) {
      // Set before the waiting, so that a second report of the same arrival does not ask for
      // another approval.
      download.status = status;
      await this.comparison;
      await this.approve(download);
      // It may have been removed meanwhile.
      if (this.held.get(id) !== download) return;
    }
    notifyOfDownload(download, before);
    this.announce(id);
  }

  /**
   * Reports the state that is held and not the device's own message: after an approval listeners
   * see `Complete` or `Failed` where the device said `Downloaded`.
   */
  private announce(id: string): void {
    const download = this.held.get(id);
    if (!download) return;
    const { status, progress, errorCode: error } = download;
    this.events.notify(DownloadEvent.DownloadChanged, { id, status, progress, error });
  }
}

/**
 * Only builds the error, and the caller throws it. The prefix names the operation, as in
 * 'startDownload: no streamId for asset'.
 */
function refusal(reason: string): MWError {
  return new MWError(MWErrorType.InvalidParameter, `startDownload: ${reason}`);
}
