import { Log } from '../core/log';
import { platformServices } from '../platform/platformServices';
import type { PlayersManager } from './PlayersManager';

let instance: NativePlaybackEventProxy | undefined;

/** Hands each event of the native player to the player that it is meant for. */
export class NativePlaybackEventProxy {
  private players: PlayersManager | undefined;
  private readonly unsubscribe = platformServices.player.onPlaybackEvent((event) => {
    // Not the payload: an address in it may hold a token.
    Log.debug('NativePlaybackEventProxy', 'onPlaybackEvent', event.playerType, event.streamId, event.eventType);
    const { main, audio } = this.players?.inUse ?? {};
    // The type comes from outside, and may name no player.
    [main, audio].find((player) => player?.playerType === event.playerType)?.handleEvent(event);
  });

  static getInstance(): NativePlaybackEventProxy {
    instance ??= new NativePlaybackEventProxy();
    return instance;
  }

  setPlayers(players: PlayersManager): void {
    this.players = players;
  }

  uninitialize(): void {
    instance = undefined;
    this.unsubscribe();
  }
}
