import type { EventEmitter } from '../core/EventEmitter';
import type { MediaObject } from '../model/media/MediaObject';
import type { PlayerType } from '../platform/nativePlayer';
import type { ControllerOwner, PlaybackController } from './controller/PlaybackController';
import { routeNativeEvent } from './controller/routeNativeEvent';
import { createController } from './createController';
import { PlayerSessions } from './PlayerSessions';
import { Preloader } from './Preloader';
import type { PlayerEvents } from './playerEvents';
import { validateMedia } from './validateMedia';

/** What a player needs only once it plays. All of it stays out of the application's start: see `loadPlaybackEngine`. */
export class PlaybackEngine implements ControllerOwner {
  readonly sessions = new PlayerSessions();
  readonly preloader: Preloader;
  readonly routeNativeEvent = routeNativeEvent;
  readonly validateMedia = validateMedia;

  constructor(
    private readonly playerType: PlayerType,
    readonly notify: EventEmitter<PlayerEvents>['notify'],
  ) {
    this.preloader = new Preloader(playerType);
  }

  createController(media: MediaObject): Promise<PlaybackController> {
    return createController(this.playerType, media);
  }

  readonly openSession: ControllerOwner['openSession'] = (request, isFallback) =>
    isFallback ? this.sessions.openFallback(request) : this.sessions.open(request, this.preloader.take(request.media));
}
