import type { ReactNode } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { PictureType, Size } from '../../../model/pictures/Picture';
import { isBigScreen } from '../../../platform/flags';
import { useItemPlace, useItemSize } from '../../../ui/kit/rows/useItemPlace';
import { ChannelLogo } from '../../browse/tiles/ChannelLogo';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { getPosterUrl } from '../../browse/tiles/pictures';
import { tileDimensions } from '../../browse/tiles/tileDimensions';
import './laterTiles.css';

interface PlainTileProps {
  readonly index: number;
  readonly frameSize: Size;
  /** Names the tile for tests. */
  readonly title: string;
  readonly className?: string;
  /** In the frame. */
  readonly children?: ReactNode;
  /** Below it. */
  readonly texts?: ReactNode;
}

export function getItemWidth({ width }: Size): number {
  return width + tileDimensions.gap;
}

interface FramedPictureProps {
  readonly media: MediaObject;
  readonly type: PictureType;
  readonly size: Size;
  readonly fallback?: ReactNode;
}

/** It fills its frame. The logo of a channel would lose its edges, and keeps its distance from them. */
export function FramedPicture({ media, type, size, fallback }: FramedPictureProps) {
  if (isChannel(media)) return <ChannelLogo channel={media} fallback={fallback} />;
  return <FadingPicture url={getPosterUrl(media, type, size)} className="tile-picture" fallback={fallback} />;
}

/** As plain as a tile of media, for items that look otherwise. */
export function PlainTile({ index, frameSize, title, className = '', children, texts }: PlainTileProps) {
  const { width, height } = useItemSize(frameSize);
  return (
    <button
      type="button"
      className={`tile ${className}`}
      tabIndex={isBigScreen ? -1 : undefined}
      style={{ ...useItemPlace(index, getItemWidth(frameSize)), width }}
      data-index={index}
      // The picture alone says nothing to a screen reader.
      aria-label={texts ? undefined : title}
      data-testid={`tile_${humanCaseToSnakeCase(title)}`}
    >
      <div className="tile-poster" style={{ height }}>
        {children}
      </div>
      {texts}
    </button>
  );
}
