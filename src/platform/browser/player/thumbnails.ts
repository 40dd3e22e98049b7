import type shaka from 'shaka-player';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Thumbnail } from '../../nativePlayer';

const TILE_SIZE = /^(#EXT-X-IMAGE-STREAM-INF:(?:.*,)?)RESOLUTION=/gm;

/** Where a master playlist gives the size of its thumbnails, the library fetches their playlist before anything plays. */
export function withoutTileSizes(masterPlaylist: string): string {
  return masterPlaylist.replace(TILE_SIZE, '$1X-RESOLUTION=');
}

export async function findThumbnail(player: shaka.Player, time: number): Promise<Thumbnail | undefined> {
  const tile = await player.getThumbnails(null, time);
  const url = tile?.uris[0];
  if (!tile?.segment || !url) return undefined;
  if (tile.width > 0) return { url, x: tile.positionX, y: tile.positionY, width: tile.width, height: tile.height };

  const [columns = 1, rows = 1] = tile.segment.getTilesLayout()?.split('x').map(Number) ?? [];
  const index = Math.round((tile.startTime - tile.segment.getStartTime()) / tile.duration);
  const sheet = await loadSheet(url);
  const [width, height] = [sheet.naturalWidth / columns, sheet.naturalHeight / rows];
  return { url, x: (index % columns) * width, y: Math.floor(index / columns) * height, width, height };
}

/** Whoever draws the tile then finds the sheet in the browser's cache. */
function loadSheet(url: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new MWError(MWErrorType.NetworkRequestFailed, 'A thumbnail could not be loaded'));
    image.src = url;
  });
}
