import type { Ref } from 'react';
import { useEffect, useImperativeHandle, useRef } from 'react';
import type { Thumbnail } from '../../../platform/nativePlayer';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { LatestThumbnail } from './LatestThumbnail';

export const thumbnailTileWidth = dimensions.tile.videoThumbnail.width;

const stylesUpdater = new LaterStylesUpdater(({ defaultColors, playerScreen }) =>
  createStyles({
    frame: {
      width: thumbnailTileWidth,
      overflow: 'hidden',
      borderRadius: dimensions.radius.small,
      boxShadow: `0 0 ${dimensions.shadows.small}px ${defaultColors.iconShadow}`,
      backgroundColor: playerScreen.background,
    },
  }),
);

export interface ThumbnailSource {
  updateThumbnail(position: number): Promise<Thumbnail | undefined>;
}

export interface VideoThumbnailHandle {
  show(position: number): void;
}

interface Props {
  readonly player: ThumbnailSource;
  readonly style?: StyleProp;
  readonly ref: Ref<VideoThumbnailHandle>;
}

/** The picture at a position, cut out of its sheet. Until the next one is known it keeps the one before. */
export function VideoThumbnail({ player, style, ref }: Props) {
  const styles = useStyles(stylesUpdater);
  const image = useRef<HTMLImageElement>(null);
  const latest = useLazyValue(() => {
    const draw = (tile: Thumbnail | undefined) => image.current && drawTile(image.current, tile);
    return new LatestThumbnail((position) => player.updateThumbnail(position), draw);
  });
  useImperativeHandle(ref, () => ({ show: (position) => latest.show(position) }), [latest]);
  useEffect(() => () => latest.forget(), [latest]);

  return (
    <View testID="seek_thumbnail" style={[styles.frame, style]}>
      <img ref={image} alt="" style={{ position: 'absolute', top: 0, left: 0, transformOrigin: '0 0' }} />
    </View>
  );
}

function drawTile(image: HTMLImageElement, tile: Thumbnail | undefined): void {
  const frame = image.parentElement;
  if (!frame) return;
  const scale = tile && tile.width > 0 ? thumbnailTileWidth / tile.width : 0;
  frame.style.height = `${Math.round((tile?.height ?? 0) * scale)}px`;
  if (!tile) return;
  if (image.getAttribute('src') !== tile.url) image.src = tile.url;
  image.style.transform = `scale(${scale}) translate(${-tile.x}px, ${-tile.y}px)`;
}
