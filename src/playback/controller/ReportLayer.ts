import type { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { ParametersReport } from '../../platform/nativePlayer';
import { PlayerError } from '../PlayerError';
import { PlayerEvent } from '../playerEvents';
import { TAG } from './ControllerCore';
import { NetworkConnectionStateListener } from './NetworkConnectionStateListener';
import { mapNativeError, noConnectionError } from './nativeFailures';
import { SessionLayer } from './SessionLayer';

export interface UrlReport {
  readonly url: string;
}

/** The layer of `PlaybackController` that takes the native player's reports on how the stream fares. */
export abstract class ReportLayer extends SessionLayer {
  protected readonly networkConnectionStateListener = new NetworkConnectionStateListener();

  onReady(report: UrlReport): void {
    this.notify(PlayerEvent.Ready, report);
  }

  onStopped({ url }: UrlReport): void {
    this.notify(PlayerEvent.Stopped, { url, media: this.currentMedia, reason: this.stopRequest?.reason });
  }

  onBeginOfContent({ url }: UrlReport): void {
    this.notify(PlayerEvent.BeginOfContent, { url, media: this.currentMedia });
  }

  onEndOfContent({ url }: UrlReport): void {
    this.notify(PlayerEvent.EndOfContent, { url, media: this.currentMedia });
  }

  onVisualSeekSupported(isSupported: boolean): void {
    this.visualSeekSupported = isSupported;
    this.notify(PlayerEvent.VisualSeekSupported, isSupported);
  }

  /** A reported mute is neither stored nor passed on: it may be that of parental control, and not the viewer's. */
  onParametersChanged({ playRate, volume, position, audioMuted }: ParametersReport): void {
    // A kind tells a pause by the rate before it, so the rate of a record on its way is stored when that is accepted.
    if (playRate !== undefined && this.pendingPlayRates === 0) this.playbackParameters.playRate = playRate;
    if (volume !== undefined) this.playbackParameters.volume = volume;
    const newPlayRate = playRate ?? (this.hasRewound ? this.playbackParameters.playRate : undefined);
    this.hasRewound = false;
    this.notify(PlayerEvent.ParametersChanged, {
      ...(newPlayRate !== undefined && { playRate: newPlayRate }),
      ...(volume !== undefined && { volume }),
      ...(position !== undefined && { position: this.toEvent(position) }),
      ...(audioMuted !== undefined && { audioMuted: this.isAudioMuted() }),
    });
  }

  /** The playback is not stopped: the screen decides on that. */
  async onError({ error, message, extra }: { error: number; message?: string; extra?: unknown }): Promise<void> {
    Log.error(TAG, 'onError:', error, message, extra);
    this.notifyError(await this.blameNetworkIfOffline(mapNativeError(error, message, extra)));
  }

  /** Without a network a stream fails in many ways, and none of them is the cause. */
  async blameNetworkIfOffline(error: MWError): Promise<MWError> {
    if (error.type === MWErrorType.NetworkNoConnection) return error;
    return (await this.networkConnectionStateListener.isConnected()) ? error : noConnectionError(error);
  }

  protected notifyError(error: MWError): void {
    this.notify(PlayerEvent.Error, PlayerError.of(error, this.currentMedia));
  }
}
