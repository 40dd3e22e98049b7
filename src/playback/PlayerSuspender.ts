import { Log } from '../core/log';
import { isChannel } from '../model/media/guards';
import type { PlayerControls } from './PlayerControls';

const TAG = 'PlayerSuspender';

type SuspendedPlayer = Pick<PlayerControls, 'getCurrentMedia' | 'getParameters' | 'changeParameters' | 'isAudioMuted'>;

/** Silences a player, and pauses what is not live, while somebody needs the viewer's attention. */
export class PlayerSuspender {
  private readonly suspendedBy = new Set<string>();
  private restore: (() => Promise<unknown>) | undefined;

  constructor(
    private readonly player: SuspendedPlayer,
    /** Stores nothing: a playback that ends while suspended would leave all later ones silent. */
    private readonly mutePlayback: (isMuted: boolean) => Promise<unknown>,
  ) {}

  get isSuspended(): boolean {
    return this.suspendedBy.size > 0;
  }

  async suspend(requester: string): Promise<void> {
    const { player, isSuspended } = this;
    this.suspendedBy.add(requester);
    if (isSuspended) return Log.debug(TAG, 'Player is already suspended');
    const media = player.getCurrentMedia();
    if (!media) return;

    const wasMuted = player.isAudioMuted();
    if (isChannel(media)) {
      this.restore = () => {
        Log.info(TAG, 'Unmuting LiveTV playback');
        return this.mutePlayback(wasMuted);
      };
      Log.info(TAG, 'Muting current LiveTV playback');
      await this.mutePlayback(true);
      return;
    }
    const { playRate = 1 } = player.getParameters();
    this.restore = () => {
      Log.info(TAG, `Restoring previous play rate ${playRate} and mute ${wasMuted}`);
      return this.apply(wasMuted, playRate);
    };
    Log.info(TAG, 'Pause and mute current playback');
    await this.apply(true, 0);
  }

  async resume(requester: string): Promise<void> {
    this.suspendedBy.delete(requester);
    if (this.isSuspended) return;
    const { restore } = this;
    this.restore = undefined;
    await restore?.();
  }

  /** Whether a playback must start muted. If only the suspension wants that, the last resume lifts it. */
  muteStart(isMutedByViewer: () => boolean): boolean {
    if (!this.isSuspended) return isMutedByViewer();
    this.restore ??= () => this.mutePlayback(isMutedByViewer());
    return true;
  }

  private apply(isMuted: boolean, playRate: number): Promise<void> {
    this.mutePlayback(isMuted).catch((error: unknown) => Log.warn(TAG, 'Could not set the mute', error));
    return this.player.changeParameters({ playRate });
  }
}
