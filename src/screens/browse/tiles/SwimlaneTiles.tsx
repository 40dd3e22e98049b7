import type { Swimlane } from '../data/Swimlane';
import { MediaTile } from './MediaTile';
import { PlaceholderTile } from './Tile';

interface SwimlaneTilesProps {
  readonly swimlane: Swimlane;
  readonly from: number;
  /** Exclusive. */
  readonly to: number;
}

/** A stretch of a row's tiles, or of placeholders while it is loading. */
export function SwimlaneTiles({ swimlane, from, to }: SwimlaneTilesProps) {
  const { items, itemType, isOnNow, revision } = swimlane;
  const shared = { itemType, isOnNow, revision };
  const tiles = [];
  for (let index = from; index < to; index++) {
    const media = items[index];
    if (media) tiles.push(<MediaTile key={index} index={index} media={media} {...shared} />);
    else if (items.length === 0) tiles.push(<PlaceholderTile key={index} index={index} itemType={itemType} />);
  }
  return tiles;
}
