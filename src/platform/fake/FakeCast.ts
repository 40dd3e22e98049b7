/*
 * Plays the part of a cast sender with two fixed receivers, turning commands directly into the
 * events that a real session would bring. Its state is the connected device and the list of sent
 * records. Casting, playing and pausing don't check for a connection, so a test may use them
 * without one.
 */
import { EventEmitter } from '../../core/EventEmitter';
import type { CastDevice, CastEvents, CastLimitations, CastSender } from '../cast';
import type { FreeRecord } from '../nativePlayer';

const DEVICES: readonly CastDevice[] = [{ id: 'living-room' }, { id: 'kitchen' }];

/** Its receivers obey at once. How a playback goes on, a test tells through `events`. */
export class FakeCast implements CastSender {
  readonly events = new EventEmitter<CastEvents>();
  /** What has been sent, the latest last. */
  readonly sent: FreeRecord[] = [];
  private device: CastDevice | undefined;

  constructor(private readonly limitations: CastLimitations = {}) {}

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
    // Rejects before any event or change, so an unknown id leaves an earlier connection as it was.
    if (!device) throw new Error(`There is no receiver ${deviceId}`);
    this.events.notify('SessionStarting', device);
    // Set before `SessionStarted` goes out, so that a listener who asks for the connected device
    // gets the new one.
    this.device = device;
    this.events.notify('SessionStarted', device);
  }

  async disconnectAllDevices(): Promise<void> {
    // The playback ends before the session does, and both events come even when nothing was cast
    // or connected.
    await this.stop();
    this.device = undefined;
    this.events.notify('SessionEnded');
  }

  async castMedia(customData: FreeRecord): Promise<void> {
    this.sent.push(customData);
    this.events.notify('MediaPlaybackStarted');
    this.events.notify('PlaybackLimitationsChanged', this.limitations);
  }

  async play(): Promise<void> {
    this.events.notify('MediaPlaybackPlaying');
  }

  async pause(): Promise<void> {
    this.events.notify('MediaPlaybackPaused');
  }

  /**
   * Like the setters below, it resolves without an event or a trace.
   */
  async seek(): Promise<void> {}

  async getVolume(): Promise<number> {
    // Stays 1 whatever `setVolume` was given.
    return 1;
  }

  async setVolume(): Promise<void> {}

  async setAudioTrack(): Promise<void> {}

  async setSubtitleTrack(): Promise<void> {}

  async unblockPC(): Promise<void> {}

  async stop(): Promise<void> {
    this.events.notify('MediaPlaybackEnded');
  }

  teardown(): Promise<void> {
    return this.disconnectAllDevices();
  }
}
