import { useEffect, useState } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Thumbnail } from '../../platform/nativePlayer';
import { View } from '../../ui/foundation/elements/View';

/** The picture at a position. It keeps the one before until the next is known. */
export function SeekThumbnail({ position, width }: { readonly position: number; readonly width: number }) {
  const [tile, setTile] = useState<Thumbnail>();
  useEffect(() => {
    let isWanted = true;
    mw.players.main.updateThumbnail(position).then(
      (found) => isWanted && setTile(found),
      (error: unknown) => Log.info('SeekThumbnail', 'No thumbnail', error),
    );
    return () => {
      isWanted = false;
    };
  }, [position]);

  if (!tile) return null;
  const scale = width / tile.width;
  const transform = `scale(${scale}) translate(${-tile.x}px, ${-tile.y}px)`;
  return (
    <View testID="seek_thumbnail" style={{ width, height: tile.height * scale, overflow: 'hidden' }}>
      <img src={tile.url} alt="" style={{ position: 'absolute', top: 0, left: 0, transformOrigin: '0 0', transform }} />
    </View>
  );
}
