import { laterCode } from '../core/loadCode';
import type { PlayerType } from '../platform/nativePlayer';
import type { Player } from './Player';

const loadCodeOfPlayers = laterCode(() => import('./Player'));
let code: typeof import('./Player') | undefined;

/** Every later screen waits for it, as for its texts. Whatever else is to play asks for it first. */
export async function loadPlayers(): Promise<void> {
  code = await loadCodeOfPlayers();
}

export function createPlayer(type: PlayerType): Player {
  if (!code) throw new Error('A player was used before `loadPlayers`');
  return new code.Player(type);
}
