import { isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { isNothingLocked } from '../../model/parental/PCPolicy';
import type { PlayerRecord } from '../playbackRecords';
import type { BlockStatus } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import type { PlaybackCore } from './PlaybackCore';

/** Picture and sound: as the viewer wants them, without what is kept back. */
export class Output {
  volume = 1;
  /** The viewer's own choice, whatever parental control does to the sound. */
  isMuted = false;
  /** By parental control. */
  isBlocked = false;
  /** The stream loads while the back office counts it, and is neither seen nor heard before that has agreed. */
  private isHeld = false;
  private isDebugViewShown = false;
  private wanted = { hideVideo: false, mute: false };

  constructor(private readonly playback: PlaybackCore) {}

  async setVolume(volume: number): Promise<void> {
    await this.playback.changeParameters({ volume });
    this.volume = volume;
    this.playback.notify(PlayerEvent.VolumeChanged, { volume });
  }

  async setMuted(audioMuted: boolean): Promise<void> {
    const { isMuted: before } = this;
    // Stored first: a block that is lifted meanwhile goes by it.
    this.isMuted = audioMuted;
    try {
      if (!this.isBlocked) await this.playback.changeParameters({ mute: audioMuted });
    } catch (error) {
      this.isMuted = before;
      throw error;
    }
    this.playback.notify(PlayerEvent.AudioMutedChange, { audioMuted });
  }

  /** Before the start it is only noted, and the start goes by it. Never rejects. */
  async setBlocked(isBlocked: boolean): Promise<void> {
    if (isBlocked !== this.isBlocked) {
      this.isBlocked = isBlocked;
      this.playback.notify(PlayerEvent.VideoHidden, isBlocked);
    }
    await this.playback.stream.amend({ hideVideo: isBlocked, mute: isBlocked || this.isMuted });
  }

  /** A verdict of parental control. The listeners hear of it even when the native player has refused it. */
  async obey(status: BlockStatus): Promise<void> {
    await this.setBlocked(status.blocked);
    this.playback.notify(PlayerEvent.BlockedByParentalControl, status);
  }

  /** The last door, for what is judged as a whole: the way here may have led past all others. */
  async judge(media: MediaObject | undefined): Promise<void> {
    if (media?.isBlocked()) await this.obey({ blocked: true, event: isEvent(media) ? media : undefined });
  }

  async setDebugViewShown(isShown: boolean): Promise<void> {
    this.isDebugViewShown = isShown;
    await this.playback.stream.amend({ enableDebugView: isShown });
  }

  hold(): void {
    this.isHeld = true;
  }

  async release(): Promise<void> {
    if (!this.isHeld) return;
    this.isHeld = false;
    await this.playback.stream.set({ ...this.playback.convertParameters({}), ...this.wanted });
  }

  /** Every record passes here last, so that none can lift a block or the viewer's mute by oversight. */
  restrict(record: PlayerRecord): PlayerRecord {
    // The native player keeps both from the stream before.
    const { hideVideo, mute, dvbMute } = record.url ? { hideVideo: false, mute: false, ...record } : record;
    if (hideVideo === undefined && mute === undefined && dvbMute === undefined) return record;
    this.wanted = { hideVideo: hideVideo ?? this.wanted.hideVideo, mute: mute ?? this.wanted.mute };
    const isWithheld = this.isBlocked || this.isHeld;
    return {
      ...record,
      ...(record.url && this.isDebugViewShown && { enableDebugView: true }),
      ...(record.url && isNothingLocked() && { showsAtOnce: true }),
      ...(hideVideo !== undefined && { hideVideo: hideVideo || isWithheld }),
      ...(this.isHeld && !this.isBlocked && !hideVideo && { isHiddenBriefly: true }),
      ...(mute !== undefined && { mute: mute || isWithheld || this.isMuted }),
      ...(dvbMute !== undefined && { dvbMute: dvbMute || isWithheld || this.wanted.hideVideo }),
    };
  }
}
