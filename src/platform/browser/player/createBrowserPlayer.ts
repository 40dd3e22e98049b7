import { EventEmitter } from '../../../core/EventEmitter';
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import type { NativeLogLevel, NativePlaybackEvent, NativePlayerModule } from '../../nativePlayer';
import { PlayerType } from '../../nativePlayer';
import type { ElementPlayer } from './ElementPlayer';

const TAG = 'BrowserPlayer';
const DEVICE_SOURCE = /^(download|dvb[ct]):/i;

/** Loads no code and makes no element before the first start, preload or `warmUp`. */
export function createBrowserPlayer(): NativePlayerModule {
  const events = new EventEmitter<{ playbackEvent: [NativePlaybackEvent] }>();
  const players = new Map<PlayerType, ElementPlayer>();
  const creations = new Map<PlayerType, Promise<ElementPlayer>>();
  const hosts = new Map<number, Element>();
  const logLevels = new Map<PlayerType, NativeLogLevel>();

  function emit(event: NativePlaybackEvent): void {
    const { playerType, streamId, eventType } = event;
    if (logLevels.get(playerType) === 'debug') Log.debug(TAG, playerType, streamId, eventType);
    events.notify('playbackEvent', event);
  }

  async function createPlayer(type: PlayerType): Promise<ElementPlayer> {
    const { ElementPlayer } = await import('./ElementPlayer').catch((error: unknown) => {
      creations.delete(type);
      throw error;
    });
    const player = new ElementPlayer(type, emit);
    players.set(type, player);
    return player;
  }

  /** All callers wait for the same promise, so they go on in the order in which they came. */
  function fetchPlayer(type: PlayerType): Promise<ElementPlayer> {
    const creation = creations.get(type) ?? createPlayer(type);
    creations.set(type, creation);
    return creation;
  }

  function moveToView(player: ElementPlayer, viewId: number): void {
    if (!hosts.has(viewId))
      throw new MWError(MWErrorType.NativePlayerPlayerNotFound, `There is no player view ${viewId}`);
    player.viewId = viewId;
    player.showIn(hosts.get(viewId));
  }

  function setHost(viewId: number, host: Element | undefined): void {
    if (host) hosts.set(viewId, host);
    else hosts.delete(viewId);
    for (const player of players.values()) {
      if (player.viewId === viewId) player.showIn(host);
    }
  }

  async function operate<Result>(type: PlayerType, operation: (player: ElementPlayer) => Result | Promise<Result>) {
    const player = await loadCode(fetchPlayer(type));
    return player.operate(operation);
  }

  return {
    setParameters: (viewId, parameters) =>
      operate(parameters.playerType, (player) => {
        const { playerType, url, playRate = 1 } = parameters;
        if (playRate !== 0 && playRate !== 1) throw notSupported(`The play rate ${playRate}`);
        if (url && DEVICE_SOURCE.test(url)) throw notSupported('Playing a download or a tuner');
        // Sounds need no place on the screen.
        if (url && playerType === PlayerType.MAIN) moveToView(player, viewId);
        const confirmation = player.setParameters(parameters);
        const answer = { streamId: player.streamId };
        return confirmation?.then(() => answer) ?? answer;
      }),

    switchPlayerView: (_oldViewId, newViewId, playerType) =>
      operate(playerType, (player) => {
        moveToView(player, newViewId);
        return { streamId: player.streamId };
      }),

    setPlaybackBoundaries: (playerType, begin, end) =>
      operate(playerType, (player) => {
        player.requireStream().boundaries = { begin, end };
      }),

    updateThumbnail: (playerType, position) =>
      operate(playerType, ({ stream }) => stream?.playhead?.findThumbnail(position)),

    setAudioTrack: (playerType, track) => operate(playerType, (player) => player.requireStream().setAudioTrack(track)),

    setSubtitleTrack: (playerType, track) =>
      operate(playerType, (player) => player.requireStream().setSubtitleTrack(track)),

    getBufferedRanges: (playerType) => operate(playerType, ({ stream }) => stream?.playhead?.getBufferedRanges() ?? []),

    setLogLevel(playerType, level) {
      logLevels.set(playerType, level);
    },

    onPlaybackEvent: (listener) => events.on('playbackEvent', listener),

    registerView(viewId, host) {
      if (!(host instanceof Element)) throw new MWError(MWErrorType.InvalidParameter, 'A player view is an element');
      setHost(viewId, host);
      return () => {
        // A screen that replaces another may have registered before the other one left.
        if (hosts.get(viewId) === host) setHost(viewId, undefined);
      };
    },

    warmUp() {
      fetchPlayer(PlayerType.MAIN)
        .then(({ loader }) => loader.rehearse())
        .catch((error: unknown) => Log.warn(TAG, 'Could not warm up', error));
    },

    preload(playerType, streams) {
      (streams.length > 0 ? fetchPlayer(playerType) : creations.get(playerType))
        ?.then((player) => player.preload(streams))
        .catch((error: unknown) => Log.warn(TAG, 'Could not preload', error));
    },
  };
}
