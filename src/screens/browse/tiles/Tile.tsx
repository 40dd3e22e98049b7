import type { ReactElement, ReactNode } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { isChannel, isEvent, isSeriesRecording } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getLongestSynopsis } from '../../../model/media/mediaDescription';
import { isBigScreen, isMobile } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { useItemPlace, useItemSize } from '../../../ui/kit/rows/useItemPlace';
import { SwimlaneItemType } from '../data/Swimlane';
import { TileMarks } from '../info/laterTileIcons';
import { getSynopsis, splitInfo } from '../info/mediaInfo';
import { ChannelMark } from './ChannelMark';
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
}

export interface TileProps extends TilePlace, TileOptions {
  readonly media: MediaObject;
  /** On which it is. Its logo lies over the picture. */
  readonly channel?: ChannelObject;
  readonly title: string;
  /** As `joinInfo` makes it. */
  readonly info: string;
  /** Of a text that holds more than letters. */
  readonly drawInfo?: (info: string) => ReactNode;
  /** They take a second line before they are cut. */
  readonly hasLongInfo?: boolean;
  readonly pictureUrl: string;
  /** Stands in for a picture that is missing. By default an icon does. */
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
export function Tile({ media, channel, title, info, pictureUrl, isBlocked, progress, children, ...tile }: TileProps) {
  const { index, itemType, fallback = <PictureSign media={media} />, drawInfo = String } = tile;
  const { posterSize, position } = useLayout(tile);
  const isTall = itemType === SwimlaneItemType.Tall;
  const heading = (
    <div
      className={`tile-title ${isTall || (isMobile && itemType === SwimlaneItemType.Vertical) ? 'two-lines' : ''}`}
      dir="auto"
    >
      {title}
    </div>
  );
  const facts = info && (
    <div className={`tile-info ${tile.hasLongInfo ? 'two-lines' : ''}`}>
      {drawInfo(isTall ? splitInfo(info).join(' / ') : info)}
    </div>
  );
  const bar = progress !== undefined && !tile.hideProgress && <ProgressBar progress={progress} />;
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
        {isMobile && bar}
        {channel && <ChannelMark channel={channel} />}
        {tile.overlay}
      </div>
      {!isChannel(media) && <TileMarks media={media} itemType={itemType} isBesideLogo={channel !== undefined} />}
      {isTall && facts}
      {heading}
      {isTall ? (
        <div className="tile-synopsis two-lines" dir="auto">
          {getSynopsis(media, getLongestSynopsis)}
        </div>
      ) : (
        facts
      )}
      {isBigScreen && bar}
    </button>
  );
}

/** Where there is no picture. */
export function PictureSign({ media }: { readonly media: MediaObject }) {
  const isOnTelevision = isEvent(media) || isSeriesRecording(media);
  return (
    <Icon type={isOnTelevision ? IconType.Tv : IconType.Films} size={dimensions.icon.large} color="currentColor" />
  );
}

export function PlaceholderTile(place: TilePlace) {
  const { posterSize, position } = useLayout(place);
  const { itemType } = place;
  return (
    <div className={`tile tile-placeholder tile-${itemType}`} style={position}>
      <div className="tile-poster" style={posterSize} />
      <div className="tile-placeholder-text" style={{ height: getTextsHeight(itemType) * 0.3 }} />
    </div>
  );
}
