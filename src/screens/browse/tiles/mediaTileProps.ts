import type { MediaObject } from '../../../model/media/MediaObject';
import type { TitleConfig } from '../info/mediaInfo';
import type { TileOptions, TilePlace } from './Tile';

export interface MediaTileProps extends TilePlace, TileOptions, TitleConfig {
  readonly media: MediaObject;
  /** A programme that ends gives its place to the next one of its channel. */
  readonly isOnNow?: boolean;
  /** A channel is the programme that is on, with its logo for a picture. */
  readonly showsProgrammes?: boolean;
  /** Where the viewer sees it. */
  readonly contentLocation?: string;
  /** Another one draws the same item again. */
  readonly revision?: number;
  /** A live event that has ended asks once to be hidden. */
  readonly hide?: (media: MediaObject) => void;
}
