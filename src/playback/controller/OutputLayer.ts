import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log, logAndRethrow } from '../../core/log';
import { isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import type { NativePlaybackPayloads, StreamAnswer, Thumbnail, Track, TrackList } from '../../platform/nativePlayer';
import { NO_STREAM, NO_VIEW } from '../../platform/nativePlayer';
import { platformServices } from '../../platform/platformServices';
import type { ParameterChange, PlayerRecord } from '../playbackRecords';
import type { BlockStatus } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { getDefaultAudioTrack } from '../tracks/tracks';
import { TAG } from './ControllerCore';
import { unwrapFailure } from './nativeFailures';
import { PositionLayer } from './PositionLayer';
import { TrackSelection } from './TrackSelection';

/** The layer of `PlaybackController` that decides what is seen and heard, and where. */
export abstract class OutputLayer extends PositionLayer {
  protected pcBlocked = false;
  protected isDebugViewEnabled = false;
  /** The stream loads while the back office counts it, and is neither seen nor heard before that has agreed. */
  private isOutputHeld = false;
  private wantedOutput = { hideVideo: false, mute: false };
  private readonly tracks = new TrackSelection(this.playerType);

  /** During the start it only notes the view, which the start then takes up. */
  async switchPlayerView(viewId: number): Promise<StreamAnswer> {
    if (this.viewId === NO_VIEW) {
      throw new MWError(MWErrorType.InvalidParameter, 'Calling switchPlayerView before initialize is forbidden');
    }
    this.viewId = viewId;
    return this.initialized ? this.moveStream() : { streamId: NO_STREAM };
  }

  /** A mute among the changes is the viewer's own. */
  override changeParameters(change: ParameterChange): Promise<StreamAnswer> {
    if (this.initialized && change.mute !== undefined) this.playbackParameters.audioMuted = change.mute;
    return super.changeParameters(change);
  }

  async setVolume(volume: number): Promise<StreamAnswer> {
    const answer = await this.changeParameters({ volume }).catch((error: unknown) => {
      Log.warn(TAG, 'setVolume failed', error);
      throw error;
    });
    this.playbackParameters.volume = volume;
    this.notify(PlayerEvent.VolumeChanged, { volume });
    return answer;
  }

  async setAudioMuted(audioMuted: boolean): Promise<StreamAnswer> {
    let answer = { streamId: 0 };
    const { audioMuted: before } = this.playbackParameters;
    // Stored first: a block that is lifted meanwhile goes by it.
    this.playbackParameters.audioMuted = audioMuted;
    if (this.isPCBlocked()) {
      Log.info(TAG, `setAudioMuted:${audioMuted} skipped, audio muted by PC`);
    } else {
      answer = await this.changeParameters({ mute: audioMuted }).catch((error: unknown) => {
        Log.error(TAG, 'setAudioMuted failed', error);
        this.playbackParameters.audioMuted = before;
        throw error;
      });
      Log.info(TAG, 'setAudioMuted succeeded');
    }
    this.notify(PlayerEvent.AudioMutedChange, { audioMuted });
    return answer;
  }

  isAudioMuted(): boolean {
    return this.playbackParameters.audioMuted;
  }

  isPCBlocked(): boolean {
    return this.pcBlocked;
  }

  /** Before the start it is only recorded, and the start goes by it. Never rejects. */
  async setPCBlocked(hideVideo: boolean): Promise<void> {
    if (hideVideo !== this.pcBlocked) {
      this.pcBlocked = hideVideo;
      this.onPCBlockedChanged();
    }
    if (!this.url) return;
    const record = { playerType: this.playerType, hideVideo, mute: hideVideo || this.isAudioMuted() };
    await this.setParameters(record).then(
      () => Log.info(TAG, 'setPCBlocked succeeded', hideVideo),
      (error: unknown) => Log.error(TAG, `setPCBlocked failed ${hideVideo}`, error),
    );
  }

  /** A verdict of parental control. The listeners hear of it even when the native player has refused it. */
  async changePCStatus(status: BlockStatus): Promise<void> {
    await this.setPCBlocked(status.blocked);
    this.notify(PlayerEvent.BlockedByParentalControl, status);
  }

  /** The locks have changed. What has been judged as a whole is only opened: who was let in may see the end. */
  judgeAgain(): void {
    if (this.pcBlocked && !this.currentMedia?.isBlocked()) void this.changePCStatus({ blocked: false });
  }

  override async updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    return this.pcBlocked ? undefined : super.updateThumbnail(position);
  }

  async setDebugViewEnabled(enableDebugView: boolean): Promise<void> {
    this.isDebugViewEnabled = enableDebugView;
    if (!this.initialized) {
      Log.debug(TAG, 'debugView: no need to set to native enableDebugView before playback starts');
      return;
    }
    const record = { playerType: this.playerType, enableDebugView };
    await this.setParameters(record).catch(logAndRethrow(TAG, `debugView failed ${enableDebugView}`));
    Log.info(TAG, 'debugView succeeded', enableDebugView);
  }

  getAudioLanguages(): TrackList {
    return this.tracks.audioLanguages;
  }

  getSubtitleLanguages(): TrackList {
    return this.tracks.subtitleLanguages;
  }

  setCurrentAudioLanguageTrack(track: Track): Promise<void> {
    return this.tracks.setAudioTrack(track);
  }

  setCurrentSubtitleTrack(track: Track): Promise<void> {
    return this.tracks.setSubtitleTrack(track);
  }

  onAudioLanguagesChanged(report: NativePlaybackPayloads['audioLanguagesChanged']): void {
    Log.debug(TAG, 'onAudioLanguagesChanged', report);
    this.tracks.audioLanguages = report.audioLanguageList;
    this.notify(PlayerEvent.AudioLanguagesChanged, report);
    this.tracks.selectAudioTrack(() => this.getDefaultAudioTrack());
  }

  onSubtitlesChanged(report: NativePlaybackPayloads['subtitlesChanged']): void {
    Log.debug(TAG, 'onSubtitlesChanged', report);
    const formerTracks = this.tracks.subtitleLanguages.tracks;
    this.tracks.subtitleLanguages = report.subtitleLanguageList;
    this.notify(PlayerEvent.SubtitlesChanged, report);
    this.tracks.selectSubtitleTrack(formerTracks);
  }

  protected getCurrentAudioTrack(): Track | undefined {
    const { tracks, currentTrack } = this.getAudioLanguages();
    return tracks[currentTrack];
  }

  protected getDefaultAudioTrack(): Track | undefined {
    return getDefaultAudioTrack(this.getAudioLanguages().tracks);
  }

  /** The last door: the way here may have led past all others, as from an allowed programme to the next one. */
  protected async judge(media: MediaObject | undefined): Promise<void> {
    if (media?.isBlocked()) await this.changePCStatus({ blocked: true, event: isEvent(media) ? media : undefined });
  }

  protected onPCBlockedChanged(): void {
    this.notify(PlayerEvent.VideoHidden, this.pcBlocked);
  }

  protected holdOutput(): void {
    this.isOutputHeld = true;
  }

  protected async releaseOutput(): Promise<void> {
    if (!this.isOutputHeld) return;
    this.isOutputHeld = false;
    await this.setParameters({ playerType: this.playerType, ...this.wantedOutput });
  }

  /** Every record passes here last, so that none can lift a block or the viewer's mute by oversight. */
  protected restrictOutput(record: PlayerRecord): PlayerRecord {
    // The native player keeps both from the stream before.
    const { hideVideo, mute } = record.url ? { hideVideo: false, mute: false, ...record } : record;
    if (hideVideo === undefined && mute === undefined) return record;
    this.wantedOutput = { hideVideo: hideVideo ?? this.wantedOutput.hideVideo, mute: mute ?? this.wantedOutput.mute };
    const isWithheld = this.pcBlocked || this.isOutputHeld;
    return {
      ...record,
      ...(hideVideo !== undefined && { hideVideo: hideVideo || isWithheld }),
      ...(mute !== undefined && { mute: mute || isWithheld || this.isAudioMuted() }),
    };
  }

  /** Brings the stream to the controller's view. */
  protected async moveStream(): Promise<StreamAnswer> {
    const { stream, viewId } = this;
    // After the stop the native player may be showing the next playback.
    if (!stream || this.stopRequest) return { streamId: NO_STREAM };
    const oldViewId = stream.viewId;
    stream.viewId = viewId;
    const answer = await platformServices.player
      .switchPlayerView(oldViewId, viewId, this.playerType)
      .catch(unwrapFailure)
      .catch(logAndRethrow(TAG, 'switchPlayerView rejected:'));
    Log.info(TAG, 'switchPlayerView resolved:', answer);
    return answer;
  }
}
