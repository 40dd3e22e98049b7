import type { PlaybackLimitations } from '../backoffice/core/PlaybackSession';
import type { Unsubscribe } from '../core/EventEmitter';
import { Log } from '../core/log';
import type { ParametersReport, PictureInPictureModule, TrickPlayLimitations } from '../platform/nativePlayer';
import { platformServices } from '../platform/platformServices';
import type { Player } from './Player';
import { PlayerEvent } from './playerEvents';

const TAG = 'PictureInPictureManager';

type TrickPlayState = Parameters<PictureInPictureModule['setTrickPlay']>[1];

/** Keeps the buttons of the device's floating window in step with what the player allows and does. */
export class PictureInPictureManager {
  private sentLimitations?: TrickPlayLimitations;
  private sentState?: TrickPlayState;
  private readonly listeners: Unsubscribe[] = [];

  constructor(private readonly player: Player) {
    this.initialize();
  }

  /** Again whenever the player has dropped its listeners. */
  initialize(): void {
    const module = platformServices.pictureInPicture;
    if (!module) {
      Log.info(TAG, 'initialize: PictureInPictureModule is not available');
      return;
    }
    const { player } = this;
    const update = (limitations = player.getPlaybackLimitations(), parameters = player.getParameters()) =>
      this.setTrickPlay(module, limitations, parameters);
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
  }

  private setTrickPlay(
    module: PictureInPictureModule,
    allowed: PlaybackLimitations,
    parameters: ParametersReport,
  ): void {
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
    module.setTrickPlay(limitations, state).catch((error) => Log.error(TAG, 'setTrickPlay:', error));
  }
}

function hasSameFields<Fields extends object>(fields: Fields, other: Fields | undefined): boolean {
  return other !== undefined && (Object.keys(fields) as (keyof Fields)[]).every((key) => fields[key] === other[key]);
}
