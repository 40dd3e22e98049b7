import { findTileIndex } from '../tiles/Tile';

export interface WallTile {
  readonly rowId: string;
  readonly index: number;
}

/** The tile that an element is part of. */
export function findWallTile(target: EventTarget): WallTile | undefined {
  const index = findTileIndex(target);
  const rowId = target instanceof Element && target.closest('[data-row]')?.getAttribute('data-row');
  return index !== undefined && rowId ? { rowId, index } : undefined;
}
