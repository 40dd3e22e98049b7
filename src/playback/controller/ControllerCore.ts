import { boProxy } from '../../backoffice/core/boProxy';
import type { PlaybackAsset, PlaybackSession } from '../../backoffice/core/PlaybackSession';
import type { PlaybackRequest } from '../../backoffice/core/PlaybackSessionManager';
import type { ReportedPlaybackState } from '../../backoffice/core/RootReporter';
import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Errors } from '../../core/readyErrors';
import type { MediaObject } from '../../model/media/MediaObject';
import type { ContentType } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import { NO_STREAM, NO_VIEW } from '../../platform/nativePlayer';
import { platformServices } from '../../platform/platformServices';
import type { AdSession } from '../ads/AdSession';
import type { SessionLease } from '../PlayerSessions';
import type { PlayerRecord, StartParameters, StoredParameters } from '../playbackRecords';
import type { PlaybackStopRequest, PlayerEvents, PlayerLogLevel } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { eventPosition } from '../positions';
import type { Delivery } from './Delivery';
import { causeOf } from './nativeFailures';
import { Timeline } from './Timeline';
import { withoutSecrets } from './withoutSecrets';

export const TAG = 'PlaybackController';

/** What a controller needs of the player that it works for. */
export interface ControllerOwner extends Pick<EventEmitter<PlayerEvents>, 'notify'> {
  openSession(request: PlaybackRequest, isFallback: boolean): SessionLease;
}

/** The lowest layer of `PlaybackController`: its state, its one way to listeners, and its one way to the native player. */
export abstract class ControllerCore extends EventEmitter<PlayerEvents> {
  protected eventProxy: ControllerOwner | undefined;
  protected viewId = NO_VIEW;
  protected currentMedia: MediaObject | undefined;
  protected playable: Playable | undefined;
  protected session: PlaybackSession | undefined;
  protected delivery: Delivery | undefined;
  /** Empty before the start and after the stop. */
  protected url = '';
  /** The start has succeeded. A stop doesn't undo it. */
  protected initialized = false;
  protected stopRequest: PlaybackStopRequest | undefined;
  protected readonly playbackParameters: StoredParameters = {
    beginPosition: eventPosition(0),
    endPosition: eventPosition(0),
    position: eventPosition(0),
    duration: 0,
    playRate: 1,
    volume: 1,
    audioMuted: false,
  };
  protected readonly timeline = new Timeline(this.playbackParameters, () => this.adSession);
  /** What the native player was last told to start, and where. It outlasts the stop, which is reported under it. */
  protected stream: { readonly url: string; viewId: number } | undefined;
  /** How many records with a play rate are on their way. */
  protected pendingPlayRates = 0;

  constructor(
    readonly playerType: PlayerType,
    protected contentType: ContentType,
  ) {
    super();
    const resetPlayRate = () => {
      this.playbackParameters.playRate = 0;
    };
    this.on(PlayerEvent.EndOfContent, resetPlayRate);
    this.on(PlayerEvent.Stopped, resetPlayRate);
  }

  abstract isRewinding(): boolean;

  connect(owner: ControllerOwner): void {
    this.eventProxy = owner;
  }

  disconnect(): void {
    this.eventProxy = undefined;
  }

  override notify<Name extends keyof PlayerEvents>(name: Name, ...values: PlayerEvents[Name]): void {
    super.notify(name, ...values);
    this.eventProxy?.notify(name, ...values);
    const state = this.getState();
    if (state) boProxy.reportersBuilder?.reporter.notifyPlayerEvent(state, name, values);
    this.delivery?.cdnSession?.handlePlayerEvent(name, values[0]);
  }

  getState(): ReportedPlaybackState | undefined {
    if (!this.currentMedia) return undefined;
    return {
      transactionType: this.getCurrentAsset()?.transactionType,
      playable: this.playable,
      contentType: this.contentType,
      media: this.currentMedia,
      position: this.getPosition(),
      isRewinding: this.isRewinding(),
      playbackSessionId: this.getPlaybackSessionId(),
    };
  }

  getCurrentMedia(): MediaObject | undefined {
    return this.currentMedia;
  }

  getContentType(): ContentType {
    return this.contentType;
  }

  getPlayerViewId(): number {
    return this.viewId;
  }

  getPlaybackSessionId(): string | undefined {
    return this.session?.id;
  }

  /** An event position: advertisements count. */
  getPosition(): number {
    return this.playbackParameters.position;
  }

  setLogLevel(level: PlayerLogLevel): void {
    platformServices.player.setLogLevel(this.playerType, level);
  }

  validateUrl(url: string): boolean {
    return url === this.stream?.url;
  }

  protected get adSession(): AdSession | undefined {
    return this.delivery?.adSession;
  }

  protected setCurrentMedia(media: MediaObject | undefined): void {
    this.currentMedia = media;
  }

  protected getCurrentAsset(): PlaybackAsset | undefined {
    return this.session?.assets[this.session.getCurrentAssetNumber()];
  }

  /** Makes the record for the native player from what a caller asks for. */
  protected convertParameters(change: StartParameters): PlayerRecord {
    const { playerType, contentType } = this;
    Log.info(TAG, 'convertParameters', change, playerType, contentType);
    return { ...change, playerType, contentType, maxVideoHeight: mw.configuration.playbackMaxResolution };
  }

  /** Sends a record as it is. */
  protected setParameters(record: PlayerRecord): Promise<StreamAnswer> {
    return this.setPlayerModuleParameters(record);
  }

  protected async setPlayerModuleParameters(record: PlayerRecord): Promise<StreamAnswer> {
    if (this.viewId === NO_VIEW) {
      Log.warn(TAG, 'Cannot apply parameters, missing viewId');
      throw Errors.PlayerNotStarted;
    }
    const playRates = record.playRate === undefined ? 0 : 1;
    this.pendingPlayRates += playRates;
    try {
      if (!record.stop) await this.beforeSetParameters(record);
      // The native player is shared: what comes after the stop would act on the next playback.
      if (this.stopRequest && !record.stop) return { streamId: NO_STREAM };
      if (record.url) this.stream = { url: record.url, viewId: this.viewId };
      if (record.position !== undefined) this.playbackParameters.positionBeforeSeek = this.timeline.getPosition();
      const answer = await platformServices.player.setParameters(this.viewId, this.restrictOutput(record));
      Log.info(TAG, 'setParameters resolved:', answer);
      this.applyChangedParameters(record);
      this.notify(PlayerEvent.BeforeParametersChanged, withoutSecrets(record));
      return answer;
    } catch (failure) {
      const cause = causeOf(failure);
      Log.error(TAG, 'setParameters rejected:', cause);
      throw cause;
    } finally {
      this.pendingPlayRates -= playRates;
      this.afterSetParameters(record);
    }
  }

  /** The record waits for it. A stop doesn't pass here. */
  protected async beforeSetParameters(_record: PlayerRecord): Promise<void> {}

  /** The native player has accepted the record. */
  protected applyChangedParameters({ playRate, position }: PlayerRecord): void {
    if (playRate !== undefined) this.playbackParameters.playRate = playRate;
    const { positionBeforeSeek = 0 } = this.playbackParameters;
    if (position !== undefined) this.notify(PlayerEvent.Seek, { positionBeforeSeek, position });
  }

  /** Runs last, also after a failure. */
  protected afterSetParameters(_record: PlayerRecord): void {}

  protected abstract restrictOutput(record: PlayerRecord): PlayerRecord;
}
