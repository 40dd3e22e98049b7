import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { readRecord } from '../../core/wire';
import type { CastDevice, CastEvents } from '../../platform/cast';
import { ChromecastMediaType } from '../../platform/cast';
import type { FreeRecord, TrackList } from '../../platform/nativePlayer';
import { getMediaByChromecastMedia, INTERFACE_VERSION } from '../../screens/player/cast/castCustomData';
import { becomeViewer } from './becomeViewer';
import type { CommandMessage, ReceiverCommands } from './castChannel';
import { openCastChannel } from './castChannel';
import type { PlaybackEnd } from './ReceivedPlayback';
import { ReceivedPlayback } from './ReceivedPlayback';

const TAG = 'Receiver';

const findTrack = ({ tracks }: TrackList, trackId: string) => tracks.find(({ id }) => id === trackId);
const logFailure = (error: unknown) => Log.error(TAG, 'The player refused', error);

export type ReceiverState = 'free' | 'connected' | 'loading' | ReceivedPlayback;

/** Plays in this window what the application casts in another one, as the viewer there. */
export class Receiver extends EventEmitter<{ change: [] }> {
  private state: ReceiverState = 'free';
  /** Counts what was sent, so that a later command overtakes what is still loading. */
  private sendings = 0;
  private readonly device: CastDevice = { id: crypto.randomUUID(), name: 'Living room' };
  private readonly commands = new EventEmitter<ReceiverCommands>();
  private readonly post = openCastChannel((message) => {
    if ('command' in message) this.onCommand(message);
  });

  readonly getState = (): ReceiverState => this.state;

  start(): void {
    const { commands } = this;
    commands.on('report', () => this.report());
    commands.on('connect', () => this.connect());
    commands.on('disconnect', () => this.disconnect());
    commands.on('castMedia', (customData) => void this.load(customData));
    commands.on('stop', () => this.end('MediaPlaybackEnded'));
    commands.on('play', () => this.playback?.steering.setPaused(false));
    commands.on('pause', () => this.playback?.steering.setPaused(true));
    commands.on('seek', (seconds) => this.playback?.steering.skip(seconds));
    commands.on('unblockPC', () => this.playback?.unblock());
    commands.on('setVolume', (volume) => void mw.players.main.setVolume(volume).catch(logFailure));
    commands.on('setAudioTrack', (trackId) => {
      const player = mw.players.main;
      const track = findTrack(player.getAudioLanguages(), trackId);
      if (track) player.setCurrentAudioLanguageTrack(track).catch(logFailure);
    });
    commands.on('setSubtitleTrack', (trackId) => {
      const player = mw.players.main;
      const track = findTrack(player.getSubtitleLanguages(), trackId);
      if (track) player.setCurrentSubtitleTrack(track).catch(logFailure);
    });
    addEventListener('pagehide', () => this.post({ receiver: this.device, presence: 'gone' }));
    this.report();
  }

  private get playback(): ReceivedPlayback | undefined {
    return this.state instanceof ReceivedPlayback ? this.state : undefined;
  }

  private onCommand({ receiverId = this.device.id, command, values }: CommandMessage): void {
    if (receiverId === this.device.id) this.commands.notify(command, ...values);
  }

  private readonly tell = <Name extends keyof CastEvents>(event: Name, ...values: CastEvents[Name]): void => {
    this.post({ receiver: this.device, event, values });
  };

  private report(): void {
    this.post({ receiver: this.device, presence: this.state === 'free' ? 'free' : 'connected' });
    this.playback?.tellAgain();
  }

  private connect(): void {
    if (this.state === 'free') this.enter('connected');
    this.tell('SessionStarted', this.device);
  }

  private disconnect(): void {
    this.sendings += 1;
    this.enter('free');
    this.tell('SessionEnded');
    becomeViewer().catch((error: unknown) => Log.error(TAG, 'The viewer stays', error));
  }

  private async load(customData: FreeRecord): Promise<void> {
    const sending = ++this.sendings;
    this.enter('loading');
    try {
      const record = readRecord(customData, 'customData');
      const version = record.number('zorvanChromecastInterfaceVersion');
      if (version !== INTERFACE_VERSION) throw record.error('zorvanChromecastInterfaceVersion', 'is another one');
      await becomeViewer(record);
      const wanted = record.record('media');
      const id = wanted.id('id');
      const type = Object.values(ChromecastMediaType).find((known) => known === wanted.text('type'));
      if (!type) throw wanted.error('type', 'is unknown');
      const media = await getMediaByChromecastMedia({ id, type, vendor: wanted.optionalText('vendor') });
      if (!media) throw wanted.error('id', 'is unknown');
      if (sending !== this.sendings) return;
      const position = wanted.number('position');
      const playback = new ReceivedPlayback(
        media,
        { type, position },
        { tell: this.tell, onEnd: (end) => this.end(end) },
      );
      this.enter(playback);
      playback.start();
    } catch (error) {
      Log.error(TAG, 'Could not play what was cast', error);
      if (sending === this.sendings) this.end('Error');
    }
  }

  private end(end: PlaybackEnd): void {
    this.sendings += 1;
    if (this.state === 'free') return;
    this.enter('connected');
    this.tell(end);
  }

  private enter(state: ReceiverState): void {
    this.playback?.dispose();
    this.state = state;
    this.notify('change');
  }
}
