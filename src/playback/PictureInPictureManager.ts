import type { PlaybackLimitations } from '../backoffice/core/playback/PlaybackSession';
import type { Unsubscribe } from '../core/EventEmitter';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import type {
  OutsideAction,
  ParametersReport,
  PictureInPictureModule,
  TrickPlayLimitations,
} from '../platform/nativePlayer';
import type { Player } from './Player';
import type { ParameterChange } from './playbackRecords';
import { PlayerEvent } from './playerEvents';

const TAG = 'PictureInPictureManager';

type TrickPlayState = Parameters<PictureInPictureModule['setTrickPlay']>[1];

/** Keeps the buttons of the device's floating window in step with what the player allows and does. */
export class PictureInPictureManager {
  private sentLimitations?: TrickPlayLimitations;
  private sentState?: TrickPlayState;
  private readonly listeners: Unsubscribe[] = [];

  constructor(
    private readonly player: Player,
    private readonly module: PictureInPictureModule,
  ) {
    module.onAction((action) => this.act(action));
    this.initialize();
  }

  /** Again whenever the player has dropped its listeners. */
  initialize(): void {
    const { player, module } = this;
    const update = (limitations = player.getPlaybackLimitations(), parameters = player.getParameters()) =>
      this.setTrickPlay(limitations, parameters);
    for (const unsubscribe of this.listeners.splice(0)) unsubscribe();
    this.listeners.push(
      // A report names only what has changed, such as the volume.
      player.on(PlayerEvent.ParametersChanged, (change) => update(undefined, { ...player.getParameters(), ...change })),
      player.on(PlayerEvent.PlaybackLimitationsChanged, (limitations) => update(limitations)),
      player.on(PlayerEvent.PlayerViewSwitched, () => update()),
      player.on(PlayerEvent.Ready, () => update()),
      player.on(PlayerEvent.VideoHidden, (isHidden) => {
        Log.debug(TAG, 'onVideoHidden', isHidden);
        module.setVideoHidden(isHidden).catch((error) => Log.error(TAG, 'onVideoHidden: setVideoHidden:', error));
      }),
    );
    // It may have come later than the picture.
    update();
  }

  private act(action: OutsideAction): void {
    const changes: Record<OutsideAction, ParameterChange> = {
      play: { playRate: 1 },
      pause: { playRate: 0 },
      skipBackward: { skip: -mw.configuration.playbackSkip },
      skipForward: { skip: mw.configuration.playbackSkip },
    };
    if (action === 'pause' && this.player.getPlaybackLimitations().allowPause === false) return;
    this.player.changeParameters(changes[action]).catch((error: unknown) => Log.warn(TAG, action, error));
  }

  private setTrickPlay(allowed: PlaybackLimitations, parameters: ParametersReport): void {
    const { allowPause = false, allowSkipBackward = false, allowSkipForward = false } = allowed;
    const limitations = { allowPause, allowSkipBackward, allowSkipForward };
    const state = {
      allowPictureInPicture: this.player.isPictureInPictureAllowed(),
      playRate: parameters.playRate ?? 0,
    };
    Log.debug(TAG, 'setTrickPlay:', limitations, state);
    if (hasSameFields(limitations, this.sentLimitations)) {
      Log.debug(TAG, 'setTrickPlay: there is no change in trickPlayLimitations');
      if (hasSameFields(state, this.sentState)) {
        Log.debug(TAG, 'setTrickPlay: there is no change in trickPlayState: there is no need to send it');
        return;
      }
    }
    this.sentLimitations = limitations;
    this.sentState = state;
    this.module.setTrickPlay(limitations, state).catch((error) => Log.error(TAG, 'setTrickPlay:', error));
  }
}

function hasSameFields<Fields extends object>(fields: Fields, other: Fields | undefined): boolean {
  return other !== undefined && (Object.keys(fields) as (keyof Fields)[]).every((key) => fields[key] === other[key]);
}
