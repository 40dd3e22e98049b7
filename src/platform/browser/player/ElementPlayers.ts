/*
 * Hands each call of the native player module to the ElementPlayer of its type, which is made at
 * the first need and kept. Calls that concern a running stream go through operate, so that a
 * failure reaches the caller as a rejection naming the stream. The map of hosts is shared with its
 * owner, who has to call followHost after changing an entry. A player remembers only the number of
 * its view and is shown in whatever element the map has for it.
 */
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type {
  BufferedRange,
  LikelyStream,
  NativePlaybackEvent,
  NativePlayerParameters,
  StreamAnswer,
  Thumbnail,
  Track,
} from '../../nativePlayer';
import { PlayerType } from '../../nativePlayer';
import { browserPictureInPicture } from './browserPictureInPicture';
import { ElementPlayer } from './ElementPlayer';

// From here, it needs no file of its own.
export { browserPictureInPicture };

/**
 * Looks only at the scheme, in capitals or not: dvbc:, dvbt: and download: match, while an https
 * address with "download" in its path does not.
 */
const DEVICE_SOURCE = /^(download|dvb[ct]):/i;

/** All of the module that has to do with a stream. */
export class ElementPlayers {
  private readonly players = new Map<PlayerType, ElementPlayer>();

  constructor(
    /** The elements of the views. */
    private readonly hosts: ReadonlyMap<number, Element>,
    private readonly emit: (event: NativePlaybackEvent) => void,
  ) {}

  /**
   * Both refusals come before anything is touched, so a stream that is playing goes on after them.
   */
  setParameters(viewId: number, parameters: NativePlayerParameters): Promise<StreamAnswer> {
    return this.operate(parameters.playerType, (player) => {
      const { playerType, url, playRate = 1 } = parameters;
      if (playRate !== 0 && playRate !== 1) throw notSupported(`The play rate ${playRate}`);
      if (url && DEVICE_SOURCE.test(url)) throw notSupported('Playing a download or a tuner');
      // Sounds need no place on the screen.
      if (url && playerType === PlayerType.MAIN) this.moveToView(player, viewId);
      const confirmation = player.setParameters(parameters);
      // Read after the call above, which counts the id up when it starts a URL, and before the
      // confirmation, during which another start could count it up again.
      const answer = { streamId: player.streamId };
      return confirmation?.then(() => answer) ?? answer;
    });
  }

  switchPlayerView(_oldViewId: number, newViewId: number, playerType: PlayerType): Promise<StreamAnswer> {
    return this.operate(playerType, (player) => {
      this.moveToView(player, newViewId);
      return { streamId: player.streamId };
    });
  }

  setPlaybackBoundaries(playerType: PlayerType, begin: number, end: number): Promise<void> {
    return this.operate(playerType, (player) => {
      // Without a stream this rejects with PlayerNotStarted, as the choice of a track does.
      // Thumbnails and buffered ranges just come back empty.
      player.requireStream().boundaries = { begin, end };
    });
  }

  updateThumbnail(playerType: PlayerType, position: number): Promise<Thumbnail | undefined> {
    return this.operate(playerType, ({ stream }) => stream?.playhead?.findThumbnail(position));
  }

  setAudioTrack(playerType: PlayerType, track: Track): Promise<void> {
    return this.operate(playerType, (player) => player.requireStream().setAudioTrack(track));
  }

  setSubtitleTrack(playerType: PlayerType, track: Track): Promise<void> {
    return this.operate(playerType, (player) => player.requireStream().setSubtitleTrack(track));
  }

  getBufferedRanges(playerType: PlayerType): Promise<readonly BufferedRange[]> {
    return this.operate(playerType, ({ stream }) => stream?.playhead?.getBufferedRanges() ?? []);
  }

  warmUp(): Promise<void> {
    return this.open(PlayerType.MAIN).loader.rehearse();
  }

  preload(playerType: PlayerType, streams: readonly LikelyStream[]): void {
    // An empty list takes back what was announced before, and no player is created just for that.
    const player = streams.length > 0 ? this.open(playerType) : this.players.get(playerType);
    player?.preload(streams);
  }

  /** Another element has taken the place of that view's, or none. */
  followHost(viewId: number): void {
    for (const player of this.players.values()) {
      if (player.viewId === viewId) player.showIn(this.hosts.get(viewId));
    }
  }

  private open(type: PlayerType): ElementPlayer {
    const player = this.players.get(type) ?? new ElementPlayer(type, this.emit);
    this.players.set(type, player);
    return player;
  }

  private async operate<Result>(type: PlayerType, operation: (player: ElementPlayer) => Result | Promise<Result>) {
    // What an operation throws at once also arrives as a rejection. A refused start carries the id
    // of the stream before it, since none has been counted yet.
    return this.open(type).operate(operation);
  }

  private moveToView(player: ElementPlayer, viewId: number): void {
    // Checked before the player is changed, so that a failed move leaves it in its old view.
    if (!this.hosts.has(viewId))
      throw new MWError(MWErrorType.NativePlayerPlayerNotFound, `There is no player view ${viewId}`);
    player.viewId = viewId;
    player.showIn(this.hosts.get(viewId));
  }
}
