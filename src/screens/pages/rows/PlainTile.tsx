import type { ReactNode } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { Size } from '../../../model/pictures/Picture';
import { isBigScreen } from '../../../platform/flags';
import { useItemPlace, useItemSize } from '../../../ui/kit/rows/useItemPlace';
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
