import { CategoryMapper } from '../../../cms/CategoryMapper';
import type { Component } from '../../../cms/Page';
import { recordsOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Size } from '../../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { Swimlane } from '../../browse/data/Swimlane';
import { getShownName } from '../../browse/info/mediaInfo';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { TileCover } from '../../browse/tiles/TileCover';
import { tileDimensions } from '../../browse/tiles/tileDimensions';
import type { MediaRow } from '../../browse/tiles/useMediaRows';
import { FramedPicture, getItemWidth, PlainTile } from './PlainTile';

const { tileWidth, tileHeight, focusedTileWidth } = dimensions.swimlaneWithHighlightedBanner;

const frameSize = { width: tileWidth, height: tileHeight };
const bannerSize = { width: focusedTileWidth, height: tileHeight };

/** Portraits, of which the focused one opens into a wide picture. */
export function createHighlightedRow(swimlane: Swimlane, room: MediaRow): MediaRow {
  const { component, items } = swimlane;
  const showsName = Boolean(component?.settings?.showName);
  return {
    ...room,
    // Its pictures say what the row is about. What can be done with the row keeps its place.
    header: <div style={{ flex: 'none', height: room.headerHeight }} />,
    swimlane,
    items,
    frameSize,
    itemWidth: getItemWidth(frameSize),
    focusedItemWidth: focusedTileWidth,
    lead: createLead(component),
    renderItem: (media, index) => (
      <HighlightedBannerTile key={index} index={index} media={media} showsName={showsName} />
    ),
    renderFocused: (media) => <HighlightedBanner media={media} showsName={showsName} />,
  };
}

/** The picture by which the operator opens the row. */
function createLead(component?: Component): MediaRow['lead'] {
  const pictures = recordsOf(component?.settings?.images).map(CategoryMapper.pictureFromJson);
  const media = pictures.find(({ type, width, height }) => type === 'leading-image' && width > 0 && height > 0);
  if (!media) return undefined;
  const size = { width: Math.round((media.width * tileHeight) / media.height), height: tileHeight };
  const url = mw.catalog.getPictureUrl({ media, type: PictureType.Tile, size, mode: PictureMode.FIT });
  return {
    width: size.width + tileDimensions.gap,
    element: (
      <div className="tile-poster" style={size}>
        <FadingPicture url={url} className="tile-picture" />
      </div>
    ),
  };
}

interface HighlightedBannerProps {
  readonly media: MediaObject;
  readonly showsName: boolean;
}

function HighlightedBannerTile({ index, media, showsName }: HighlightedBannerProps & { readonly index: number }) {
  return (
    <PlainTile index={index} frameSize={frameSize} title={getShownName(media)}>
      <BannerPicture media={media} showsName={showsName} size={frameSize} />
    </PlainTile>
  );
}

function HighlightedBanner({ media, showsName }: HighlightedBannerProps) {
  return (
    <div className="tile-poster highlighted-banner">
      <BannerPicture media={media} showsName={showsName} size={bannerSize} />
    </div>
  );
}

function BannerPicture({ media, showsName, size }: HighlightedBannerProps & { readonly size: Size }) {
  return (
    <>
      <FramedPicture
        media={media}
        type={PictureType.HighlightedBannerTile}
        size={size}
        fallback={!showsName && <TileCover title={getShownName(media)} />}
      />
      {showsName && <BannerName media={media} />}
    </>
  );
}

function BannerName({ media }: { readonly media: MediaObject }) {
  return (
    <div className="banner-name" dir="auto">
      <span>{getShownName(media)}</span>
    </div>
  );
}
