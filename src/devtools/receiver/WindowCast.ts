import { EventEmitter } from '../../core/EventEmitter';
import type { CastDevice, CastEvents, CastSender } from '../../platform/cast';
import { isMobile } from '../../platform/flags';
import type { FreeRecord } from '../../platform/nativePlayer';
import type { CastMessage, PresenceMessage, ReceiverCommands } from './castChannel';
import { openCastChannel } from './castChannel';

/** Casts to the windows of this browser in which the application is a receiver. */
export class WindowCast implements CastSender {
  readonly events = new EventEmitter<CastEvents>();
  private readonly post = openCastChannel((message) => this.onMessage(message));
  private devices: readonly CastDevice[] = [];
  private device: CastDevice | undefined;
  private volume = 1;

  constructor() {
    this.events.on('VolumeChanged', ({ volume }) => {
      this.volume = volume;
    });
    this.events.on('SessionEnded', () => {
      this.device = undefined;
    });
    this.post({ command: 'report', values: [] });
  }

  isChromecastSupported(): boolean {
    return isMobile;
  }

  async getDevices(): Promise<readonly CastDevice[]> {
    return this.devices;
  }

  async getConnectedDevice(): Promise<CastDevice | undefined> {
    // Whoever asks has missed what plays there.
    await this.send('report');
    return this.device;
  }

  async connectDevice(deviceId: string): Promise<void> {
    const device = this.devices.find(({ id }) => id === deviceId);
    if (!device) throw new Error(`There is no receiver ${deviceId}`);
    this.device = device;
    this.events.notify('SessionStarting', device);
    await this.send('connect');
  }

  async disconnectAllDevices(): Promise<void> {
    if (!this.device) return;
    await this.send('disconnect');
    this.events.notify('SessionEnded');
  }

  castMedia(customData: FreeRecord): Promise<void> {
    return this.send('castMedia', customData);
  }

  play(): Promise<void> {
    return this.send('play');
  }

  pause(): Promise<void> {
    return this.send('pause');
  }

  seek(offset: number): Promise<void> {
    return this.send('seek', offset);
  }

  async getVolume(): Promise<number> {
    return this.volume;
  }

  setVolume(volume: number): Promise<void> {
    return this.send('setVolume', volume);
  }

  setAudioTrack(trackId: string): Promise<void> {
    return this.send('setAudioTrack', trackId);
  }

  setSubtitleTrack(trackId: string): Promise<void> {
    return this.send('setSubtitleTrack', trackId);
  }

  unblockPC(): Promise<void> {
    return this.send('unblockPC');
  }

  stop(): Promise<void> {
    return this.send('stop');
  }

  teardown(): Promise<void> {
    return this.disconnectAllDevices();
  }

  /** The answer, if there is one, comes as an event. */
  private async send<Name extends keyof ReceiverCommands>(
    command: Name,
    ...values: ReceiverCommands[Name]
  ): Promise<void> {
    if (this.device) this.post({ receiverId: this.device.id, command, values });
  }

  private onMessage(message: CastMessage): void {
    if ('presence' in message) this.onPresence(message);
    else if ('event' in message && message.receiver.id === this.device?.id) {
      this.events.notify(message.event, ...message.values);
    }
  }

  private onPresence({ receiver, presence }: PresenceMessage): void {
    const others = this.devices.filter(({ id }) => id !== receiver.id);
    const isNew = others.length === this.devices.length;
    if (isNew || presence === 'gone') {
      this.devices = presence === 'gone' ? others : [...others, receiver];
      this.events.notify('DevicesChanged', { devices: this.devices });
    }
    if (presence === 'gone' && receiver.id === this.device?.id) this.events.notify('SessionEnded');
    // By this window, before it was loaded anew.
    if (presence === 'connected' && isNew && !this.device) {
      this.device = receiver;
      this.events.notify('SessionResumed', receiver);
    }
  }
}
