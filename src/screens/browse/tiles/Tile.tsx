import type { ReactElement, ReactNode } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { isRecording } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { dotSeparator } from '../../../ui/foundation/text/dotSeparator';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { useItemPlace, useItemSize } from '../../../ui/kit/rows/useItemPlace';
import { SwimlaneItemType } from '../data/Swimlane';
import { TileMarks } from '../info/laterTileIcons';
import { getRatingFact, getRatingLabel } from '../info/mediaInfo';
import { FadingPicture } from './FadingPicture';
import { ProgressBar } from './ProgressBar';
import { getMediaTilePosterSize, getSwimlaneItemWidth, getTextsHeight } from './tileDimensions';
import './tiles.css';

export interface TilePlace {
  readonly index: number;
  readonly itemType: SwimlaneItemType;
}

/** What a screen can say about its tiles. */
export interface TileOptions {
  readonly hideProgress?: boolean;
  /** Drawn over all of the picture. A tile is drawn anew for another element, so it should be one that is kept. */
  readonly overlay?: ReactElement;
  /** Only a tall tile has room for it. */
  readonly synopsis?: string;
}

export interface TileProps extends TilePlace, TileOptions {
  /** Whose tags and icons are shown. */
  readonly media?: MediaObject;
  readonly title: string;
  readonly info: string;
  /** Of a text that holds more than letters. */
  readonly drawnInfo?: ReactNode;
  readonly pictureUrl: string;
  /** Stands in for a picture that is missing. By default the title does. */
  readonly fallback?: ReactNode;
  /** Draws a lock in place of the picture. */
  readonly isBlocked?: boolean;
  readonly progress?: number;
  /** Drawn over the picture. */
  readonly children?: ReactNode;
}

function useLayout({ index, itemType }: TilePlace) {
  const posterSize = useItemSize(getMediaTilePosterSize(itemType));
  const place = useItemPlace(index, getSwimlaneItemWidth(itemType));
  return { posterSize, position: { ...place, width: posterSize.width } };
}

/**
 * Plain elements, which mount in less than half the time of views. A tile places itself by its index and has no
 * listeners and no focus of its own: its row finds it with `findItemIndex`.
 */
export function Tile({ media, title, info, synopsis, pictureUrl, isBlocked, progress, children, ...tile }: TileProps) {
  const { drawnInfo, index, itemType, fallback = <TileCover title={title} /> } = tile;
  const { posterSize, position } = useLayout(tile);
  const heading = (
    <div className="tile-title" dir="auto">
      {title}
    </div>
  );
  const text = drawnInfo ?? info;
  const facts = (
    <div className="tile-info">
      {/* A poster is too narrow for it. */}
      {media && itemType !== SwimlaneItemType.Vertical && <TileRating media={media} />}
      {media && <TileMarks media={media} itemType={itemType} hideProgress={tile.hideProgress} />}
      {/* Several facts stand in the order of the layout, but a text alone is cut at its own end. */}
      {info.includes(dotSeparator) ? (
        text
      ) : (
        <div className="tile-only-fact" dir="auto">
          {text}
        </div>
      )}
    </div>
  );
  return (
    <button
      type="button"
      className={`tile tile-${itemType}`}
      // A big screen has one focus, which the arrows move.
      tabIndex={isBigScreen ? -1 : undefined}
      style={position}
      data-index={index}
      data-testid={`tile_${humanCaseToSnakeCase(title)}`}
    >
      <div className="tile-poster" style={posterSize}>
        {isBlocked ? (
          <Icon type={IconType.Lock} size={dimensions.icon.large} color="currentColor" />
        ) : (
          <FadingPicture url={pictureUrl} className="tile-picture" fallback={fallback} />
        )}
        {children}
        {progress !== undefined && !tile.hideProgress && <ProgressBar progress={progress} />}
        {tile.overlay}
      </div>
      {itemType === SwimlaneItemType.Default ? (
        <>
          {heading}
          {facts}
        </>
      ) : (
        <div className="tile-texts" style={{ height: getTextsHeight(itemType) }}>
          {heading}
          {facts}
          {itemType === SwimlaneItemType.Tall && (
            <div className="tile-synopsis" dir="auto">
              {synopsis}
            </div>
          )}
        </div>
      )}
    </button>
  );
}

interface TileRatingProps {
  readonly media: MediaObject;
  /** Also for an episode of which an operator has all else left out. */
  readonly isAlwaysShown?: boolean;
}

/** The rating box of plain elements. */
export function TileRating({ media, isAlwaysShown = isRecording(media) }: TileRatingProps) {
  const label = isAlwaysShown ? getRatingLabel(media) : getRatingFact(media);
  return label && <span className="tile-rating">{label}</span>;
}

/** Like that of a book without a picture. */
export function TileCover({ title, icon }: { readonly title: string; readonly icon?: IconType }) {
  return (
    <div className="tile-cover" dir="auto">
      {icon && <Icon type={icon} size={dimensions.icon.large} color="currentColor" />}
      {title}
    </div>
  );
}

export function PlaceholderTile(place: TilePlace) {
  const { posterSize, position } = useLayout(place);
  return (
    <div className="tile tile-placeholder" style={position}>
      <div className="tile-poster" style={posterSize} />
    </div>
  );
}
