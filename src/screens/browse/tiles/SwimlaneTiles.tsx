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
export function SwimlaneTiles({ swimlane: { items, itemType, isOnNow }, from, to }: SwimlaneTilesProps) {
  const tiles = [];
  for (let index = from; index < to; index++) {
    const media = items[index];
    if (media) tiles.push(<MediaTile key={index} index={index} itemType={itemType} media={media} isOnNow={isOnNow} />);
    else if (items.length === 0) tiles.push(<PlaceholderTile key={index} index={index} itemType={itemType} />);
  }
  return tiles;
}
