import { forwardRef } from 'react';
import type { Tile } from '../wall';

interface Props {
  readonly tile: Tile;
  readonly isFocused: boolean;
}

/** Plain elements under both libraries: they are the cheapest to mount. */
export const TileView = forwardRef<HTMLDivElement, Props>(({ tile, isFocused }, ref) => (
  <div
    ref={ref}
    className="tile"
    style={{ width: tile.width, height: tile.height }}
    data-testid={tile.testId}
    data-focused={isFocused}
  >
    {tile.pictures.map(({ box, url }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: by position, so that a recycled tile keeps its elements
      <img key={index} loading="lazy" decoding="async" src={url} alt="" style={box} />
    ))}
    {tile.labels.map(({ box, text, fontSize }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: as above
      <div key={index} style={{ ...box, fontSize }}>
        {text}
      </div>
    ))}
  </div>
));
