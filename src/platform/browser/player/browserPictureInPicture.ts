import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import type {
  NativePlayerParameters,
  OutsideAction,
  PictureInPictureModule,
  PlayingContentMetadata,
  TrickPlayLimitations,
} from '../../nativePlayer';
import type { ElementPlayer } from './ElementPlayer';

/** The window outlasts the time between two episodes. */
const EMPTY_WINDOW_MS = 5 * SECOND_MS;

/** Older browsers lack it. */
const session: MediaSession | undefined = navigator.mediaSession;

/** A page has one window for a picture, and one set of buttons on lock screens and keyboards. Both are the main player's. */
class BrowserPictureInPicture implements PictureInPictureModule {
  private act: ((action: OutsideAction) => void) | undefined;
  private cancelClosing: (() => void) | undefined;
  private player: ElementPlayer | undefined;
  private metadata: PlayingContentMetadata | undefined;
  private shownMetadata: PlayingContentMetadata | undefined;

  /** After each record that the main player has taken. */
  follow(player: ElementPlayer, { url, stop, playingContentMetadata }: NativePlayerParameters): void {
    this.player = player;
    if (url || stop) this.cancelClosing?.();
    if (stop) this.cancelClosing = startTimer(EMPTY_WINDOW_MS, closeWindow);
    this.metadata = playingContentMetadata ?? (stop ? undefined : this.metadata);
    // What parental control hides has no name and no picture there either.
    const shown = player.surface.isHidden ? undefined : this.metadata;
    if (!session || shown === this.shownMetadata) return;
    this.shownMetadata = shown;
    session.metadata = shown ? toMediaMetadata(shown) : null;
  }

  /** The element sees to it, once there is a picture to hide: at each zap the verdict is still on its way. */
  async setVideoHidden(): Promise<void> {}

  async setTrickPlay(
    { allowSkipBackward, allowSkipForward }: TrickPlayLimitations,
    { allowPictureInPicture, playRate }: Parameters<PictureInPictureModule['setTrickPlay']>[1],
  ): Promise<void> {
    this.player?.allowWindow(allowPictureInPicture);
    if (!session) return;
    session.playbackState = playRate === 0 ? 'paused' : 'playing';
    this.offer('play', 'play');
    this.offer('pause', 'pause');
    this.offer('seekbackward', 'skipBackward', allowSkipBackward);
    this.offer('seekforward', 'skipForward', allowSkipForward);
  }

  async toggleWindow(): Promise<void> {
    if (document.pictureInPictureElement) closeWindow();
    else await this.player?.surface.element.requestPictureInPicture();
  }

  onAction(listener: (action: OutsideAction) => void): void {
    this.act = listener;
  }

  private offer(name: MediaSessionAction, action: OutsideAction, isAllowed = true): void {
    session?.setActionHandler(name, isAllowed ? () => this.act?.(action) : null);
  }
}

function closeWindow(): void {
  if (!document.pictureInPictureElement) return;
  document.exitPictureInPicture().catch((error: unknown) => Log.info('PictureInPicture', 'Could not close', error));
}

function toMediaMetadata({ contentTitle, contentProgram, contentArtworkUri }: PlayingContentMetadata): MediaMetadata {
  const [title, artist] = [contentProgram, contentTitle].flatMap((name) => name || []);
  return new MediaMetadata({ title, artist, artwork: contentArtworkUri ? [{ src: contentArtworkUri }] : [] });
}

export const browserPictureInPicture = new BrowserPictureInPicture();
