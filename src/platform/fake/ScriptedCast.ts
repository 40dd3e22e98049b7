/*
 * Plays the part of the cast sender with two fixed receivers, and tells of every step through
 * `events`. A receiver must be connected before media is cast; casting then builds a `playback`
 * record and starts a timer that moves it on and reports its position each second. Pausing and
 * seeking replace that record, and do nothing while there is none. Stopping drops the record and
 * the timer, and disconnecting stops first.
 */
import { EventEmitter } from '../../core/EventEmitter';
import { SECOND_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { isRecord } from '../../core/wire';
import type { CastDevice, CastEvents, CastLimitations, CastPosition, CastSender } from '../cast';
import { ChromecastMediaType } from '../cast';
import type { FreeRecord, Track } from '../nativePlayer';

const DEVICES: readonly CastDevice[] = [
  { id: 'living-room', name: 'Living room' },
  { id: 'kitchen', name: 'Kitchen' },
];
const CONNECTING_MS = SECOND_MS;
const LOADING_MS = SECOND_MS;

/**
 * The codec is part of the id because two audio tracks are English: "enec-3" and "enmp4a.40.2"
 * stay distinct. Subtitles have no codec, so their ids are plain "off", "en" and "he".
 */
const track = (language: string, codec = ''): Track => ({ id: `${language}${codec}`, language, codec, type: '' });
const AUDIO = [track('en', 'ec-3'), track('en', 'mp4a.40.2'), track('he', 'mp4a.40.2')];
const SUBTITLES = [track('off'), track('en'), track('he')];

/** Two receivers that take whatever they are sent. */
export class ScriptedCast implements CastSender {
  readonly events = new EventEmitter<CastEvents>();
  /**
   * Reported with each cast, so a change made before the media has loaded is what listeners are
   * told.
   */
  limitations: CastLimitations = {
    allowPause: true,
    allowSkipBackward: true,
    allowSkipForward: true,
    allowRestart: true,
  };
  /** What has been sent, the latest last. */
  readonly sent: FreeRecord[] = [];
  private device: CastDevice | undefined;
  private volume = 0.5;
  private playback: (CastPosition & { isPaused: boolean }) | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;

  isChromecastSupported(): boolean {
    return true;
  }

  async getDevices(): Promise<readonly CastDevice[]> {
    return DEVICES;
  }

  async getConnectedDevice(): Promise<CastDevice | undefined> {
    return this.device;
  }

  async connectDevice(deviceId: string): Promise<void> {
    const device = DEVICES.find(({ id }) => id === deviceId);
    // An unknown id rejects before any event, so listeners never hear of a session that cannot
    // start.
    if (!device) throw new Error(`There is no receiver ${deviceId}`);
    this.events.notify('SessionStarting', device);
    await delay(CONNECTING_MS);
    // Set only after the wait: between `SessionStarting` and `SessionStarted`,
    // `getConnectedDevice` does not answer the new receiver yet.
    this.device = device;
    this.events.notify('SessionStarted', device);
  }

  async disconnectAllDevices(): Promise<void> {
    // Stopping first puts `MediaPlaybackEnded` before `SessionEnded`. Each of the two comes only
    // if there was something to end, so a second call is silent.
    await this.stop();
    if (!this.device) return;
    this.device = undefined;
    this.events.notify('SessionEnded');
  }

  async castMedia(customData: FreeRecord): Promise<void> {
    if (!this.device) throw new Error('No receiver is connected');
    this.sent.push(customData);
    // Media that is no record counts as empty: position and duration become 0 and the type is
    // reported as UNKNOWN.
    const { id, type, vendor, position, duration } = isRecord(customData.media) ? customData.media : {};
    // The old timer goes before the wait, so the former media reports no more positions while the
    // new one loads.
    clearInterval(this.timer);
    await delay(LOADING_MS);
    const endPosition = Number(duration ?? 0);
    this.playback = {
      position: Number(position ?? 0),
      beginPosition: 0,
      endPosition,
      duration: endPosition,
      contentType: String(type),
      isPaused: false,
    };
    this.timer = setInterval(() => this.playOn(), SECOND_MS);
    this.events.notify('MediaPlaybackStarted');
    const kind = Object.values(ChromecastMediaType).find((candidate) => candidate === type);
    this.events.notify('CurrentMedia', {
      id: String(id),
      type: kind ?? ChromecastMediaType.UNKNOWN,
      vendor: String(vendor ?? ''),
    });
    this.events.notify('PlaybackLimitationsChanged', this.limitations);
    // The first of each list is current at the start: English in "ec-3", and subtitles off.
    this.events.notify('AudioLanguagesChanged', { tracks: AUDIO, currentTrack: AUDIO[0] });
    this.events.notify('SubtitlesChanged', { tracks: SUBTITLES, currentTrack: SUBTITLES[0] });
  }

  async play(): Promise<void> {
    this.setPaused(false);
  }

  async pause(): Promise<void> {
    this.setPaused(true);
  }

  async seek(offset: number): Promise<void> {
    if (!this.playback) return;
    const { position, endPosition } = this.playback;
    // The offset is relative and the result stays within the media: at 50 of 60 seconds, +30 gives
    // 60 and -80 gives 0. A new object is made, so positions already handed to listeners do not
    // change.
    this.playback = { ...this.playback, position: Math.max(0, Math.min(endPosition, position + offset)) };
    this.events.notify('MediaPlaybackPosition', this.playback);
  }

  async getVolume(): Promise<number> {
    return this.volume;
  }

  async setVolume(volume: number): Promise<void> {
    this.volume = volume;
    this.events.notify('VolumeChanged', { volume });
  }

  async setAudioTrack(id: string): Promise<void> {
    // The choice is only reported, not stored, and an id that is in no list is reported just the
    // same.
    this.events.notify('AudioLanguagesChanged', { tracks: AUDIO, currentTrack: { id } });
  }

  async setSubtitleTrack(id: string): Promise<void> {
    this.events.notify('SubtitlesChanged', { tracks: SUBTITLES, currentTrack: { id } });
  }

  async unblockPC(): Promise<void> {
    this.events.notify('MediaPlaybackBlocked', { blocked: false });
  }

  async stop(): Promise<void> {
    // Cleared before the check, since the timer must go whether or not there is a playback.
    clearInterval(this.timer);
    if (!this.playback) return;
    this.playback = undefined;
    this.events.notify('MediaPlaybackEnded');
  }

  teardown(): Promise<void> {
    return this.disconnectAllDevices();
  }

  private setPaused(isPaused: boolean): void {
    if (!this.playback) return;
    this.playback = { ...this.playback, isPaused };
    this.events.notify(isPaused ? 'MediaPlaybackPaused' : 'MediaPlaybackPlaying');
  }

  private playOn(): void {
    if (!this.playback) return;
    const { position, isPaused } = this.playback;
    // One tick is one second of media. A paused playback keeps its position but still reports it.
    this.playback = { ...this.playback, position: isPaused ? position : position + 1 };
    this.events.notify('MediaPlaybackPosition', this.playback);
  }
}
