import { EventEmitter } from '../../../core/EventEmitter';
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import type { NativePlaybackEvent, NativePlayerModule } from '../../nativePlayer';
import { NO_STREAM, PlaybackFailure, PlayerType } from '../../nativePlayer';
import { ElementPlayer } from './ElementPlayer';

/** Makes no element and loads no library before the first start, preload or `warmUp`. */
export function createBrowserPlayer(): NativePlayerModule {
  const events = new EventEmitter<{ playbackEvent: [NativePlaybackEvent] }>();
  const players = new Map<PlayerType, ElementPlayer>();
  const hosts = new Map<number, Element>();

  function getPlayer(type: PlayerType): ElementPlayer {
    const player = players.get(type) ?? new ElementPlayer(type, (event) => events.notify('playbackEvent', event));
    players.set(type, player);
    return player;
  }

  function moveToView(player: ElementPlayer, viewId: number): void {
    if (!hosts.has(viewId)) {
      const error = new MWError(MWErrorType.NativePlayerPlayerNotFound, `There is no player view ${viewId}`);
      throw new PlaybackFailure(player.streamId, error);
    }
    player.viewId = viewId;
    player.surface.showIn(hosts.get(viewId));
  }

  function setHost(viewId: number, host: Element | undefined): void {
    if (host) hosts.set(viewId, host);
    else hosts.delete(viewId);
    for (const player of players.values()) {
      if (player.viewId === viewId) player.surface.showIn(host);
    }
  }

  const refuse = (operation: string) => Promise.reject(new PlaybackFailure(NO_STREAM, notSupported(operation)));

  return {
    async setParameters(viewId, parameters) {
      const { playerType, url, playRate = 1 } = parameters;
      if (playRate !== 0 && playRate !== 1) return refuse(`The play rate ${playRate}`);
      const player = getPlayer(playerType);
      if (url) moveToView(player, viewId);
      player.setParameters(parameters);
      return { streamId: player.streamId };
    },

    async switchPlayerView(_oldViewId, newViewId, playerType) {
      const player = getPlayer(playerType);
      moveToView(player, newViewId);
      return { streamId: player.streamId };
    },

    setPlaybackBoundaries: () => refuse('setPlaybackBoundaries'),

    updateThumbnail: () => refuse('updateThumbnail'),

    setAudioTrack: () => refuse('setAudioTrack'),

    setSubtitleTrack: () => refuse('setSubtitleTrack'),

    getBufferedRanges: () => refuse('getBufferedRanges'),

    setLogLevel() {},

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
      getPlayer(PlayerType.MAIN)
        .loader.rehearse()
        .catch((error: unknown) => Log.warn('BrowserPlayer', 'Could not warm up', error));
    },

    preload(playerType, url) {
      (url ? getPlayer(playerType) : players.get(playerType))?.loader.preload(url);
    },
  };
}
