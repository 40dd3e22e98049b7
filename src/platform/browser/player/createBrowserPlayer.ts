import { EventEmitter } from '../../../core/EventEmitter';
import { CodeLoadError, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { forwardToPart } from '../../../core/forwardTo';
import { Log } from '../../../core/log';
import type { NativeLogLevel, NativePlaybackEvent, NativePlayerModule, PlayerType } from '../../nativePlayer';
import type { ElementPlayers } from './ElementPlayers';

const TAG = 'BrowserPlayer';

/** Loads no code and makes no element before the first start, preload or `warmUp`. */
export function createBrowserPlayer(): NativePlayerModule {
  const events = new EventEmitter<{ playbackEvent: [NativePlaybackEvent] }>();
  const hosts = new Map<number, Element>();
  const logLevels = new Map<PlayerType, NativeLogLevel>();
  let players: ElementPlayers | undefined;
  let loading: Promise<ElementPlayers> | undefined;

  function emit(event: NativePlaybackEvent): void {
    const { playerType, streamId, eventType } = event;
    if (logLevels.get(playerType) === 'debug') Log.debug(TAG, playerType, streamId, eventType);
    events.notify('playbackEvent', event);
  }

  async function createPlayers(): Promise<ElementPlayers> {
    const { ElementPlayers } = await import('./ElementPlayers').catch((error: unknown) => {
      loading = undefined;
      throw new CodeLoadError(error);
    });
    players = new ElementPlayers(hosts, emit);
    return players;
  }

  /** All callers wait for the same promise, so they go on in the order in which they came. */
  function loadPlayers(): Promise<ElementPlayers> {
    loading ??= createPlayers();
    return loading;
  }

  function setHost(viewId: number, host: Element | undefined): void {
    if (host) hosts.set(viewId, host);
    else hosts.delete(viewId);
    players?.followHost(viewId);
  }

  return {
    ...forwardToPart(
      loadPlayers,
      'setParameters',
      'switchPlayerView',
      'setPlaybackBoundaries',
      'updateThumbnail',
      'setAudioTrack',
      'setSubtitleTrack',
      'getBufferedRanges',
    ),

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
      loadPlayers()
        .then((loaded) => loaded.warmUp())
        .catch((error: unknown) => Log.warn(TAG, 'Could not warm up', error));
    },

    preload(playerType, streams) {
      (streams.length > 0 ? loadPlayers() : loading)
        ?.then((loaded) => loaded.preload(playerType, streams))
        .catch((error: unknown) => Log.warn(TAG, 'Could not preload', error));
    },
  };
}
