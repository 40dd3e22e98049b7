import type { ReactNode } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { useItemPlace } from '../../../ui/kit/rows/useItemPlace';
import type { SwimlaneItemType } from '../data/Swimlane';
import { FadingPicture } from './FadingPicture';
import { ProgressBar } from './ProgressBar';
import { getMediaTilePosterSize, getSwimlaneItemWidth } from './tileDimensions';
import './tiles.css';

export interface TilePlace {
  readonly index: number;
  readonly itemType: SwimlaneItemType;
}

interface TileProps extends TilePlace {
  readonly title: string;
  readonly info: string;
  readonly pictureUrl: string;
  readonly isBlocked: boolean;
  /** Stands in for a picture that is missing. */
  readonly placeholderIcon?: IconType;
  readonly progress?: number;
  /** Drawn over the picture. */
  readonly children?: ReactNode;
}

function usePosition({ index, itemType }: TilePlace) {
  const { width } = getMediaTilePosterSize(itemType);
  return { ...useItemPlace(index, getSwimlaneItemWidth(itemType)), width };
}

/**
 * Plain elements, which mount in less than half the time of views. A tile places itself by its index and has no
 * listeners and no focus of its own: its row finds it with `findItemIndex`.
 */
export function Tile({ title, info, pictureUrl, isBlocked, placeholderIcon, progress, children, ...place }: TileProps) {
  const icon = placeholderIcon && <Icon type={placeholderIcon} size={dimensions.icon.xxxLarge} color="currentColor" />;
  return (
    <button
      type="button"
      className={`tile tile-${place.itemType}`}
      // A big screen has one focus, which the arrows move.
      tabIndex={isBigScreen ? -1 : undefined}
      style={usePosition(place)}
      data-index={place.index}
      data-testid={`tile_${humanCaseToSnakeCase(title)}`}
    >
      <div className="tile-poster" style={getMediaTilePosterSize(place.itemType)}>
        {isBlocked ? (
          <Icon type={IconType.Lock} size={dimensions.icon.large} />
        ) : (
          <FadingPicture url={pictureUrl} className="tile-picture" fallback={icon} />
        )}
        {children}
        {progress !== undefined && <ProgressBar progress={progress} />}
      </div>
      <div className="tile-title one-line" dir="auto">
        {title}
      </div>
      <div className="tile-info one-line">{info}</div>
    </button>
  );
}

export function PlaceholderTile(place: TilePlace) {
  return (
    <div className="tile tile-placeholder" style={usePosition(place)}>
      <div className="tile-poster" style={getMediaTilePosterSize(place.itemType)} />
    </div>
  );
}
