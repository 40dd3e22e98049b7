import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType } from '../../platform/nativePlayer';
import { BookmarkedPlayer } from './BookmarkedPlayer';

/** Plays titles, sport items and embedded trailers. */
export class VODPlayer extends BookmarkedPlayer {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.VOD);
  }
}
