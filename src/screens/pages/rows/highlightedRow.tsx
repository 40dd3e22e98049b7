import type { MediaObject } from '../../../model/media/MediaObject';
import { PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { Swimlane } from '../../browse/data/Swimlane';
import { getShownName } from '../../browse/info/mediaInfo';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { getPosterUrl } from '../../browse/tiles/pictures';
import type { MediaRow } from '../../browse/tiles/useMediaRows';
import { getItemWidth, PlainTile } from './PlainTile';

const { tileWidth, tileHeight, focusedTileWidth } = dimensions.swimlaneWithHighlightedBanner;

const frameSize = { width: tileWidth, height: tileHeight };
const bannerSize = { width: focusedTileWidth, height: tileHeight };

/** Portraits, of which the focused one opens into a wide picture. */
export function createHighlightedRow(swimlane: Swimlane, room: MediaRow): MediaRow {
  const { component, items } = swimlane;
  const showsName = Boolean(component?.settings?.showName);
  return {
    ...room,
    swimlane,
    items,
    frameSize,
    itemWidth: getItemWidth(frameSize),
    focusedItemWidth: focusedTileWidth,
    renderItem: (media, index) => (
      <HighlightedBannerTile key={index} index={index} media={media} showsName={showsName} />
    ),
    renderFocused: (media) => <HighlightedBanner media={media} showsName={showsName} />,
  };
}

interface HighlightedBannerProps {
  readonly media: MediaObject;
  readonly showsName: boolean;
}

function HighlightedBannerTile({ index, media, showsName }: HighlightedBannerProps & { readonly index: number }) {
  const url = getPosterUrl(media, PictureType.HighlightedBannerTile, frameSize);
  return (
    <PlainTile index={index} frameSize={frameSize} title={getShownName(media)}>
      <FadingPicture url={url} className="tile-picture" />
      {showsName && <BannerName media={media} />}
    </PlainTile>
  );
}

function HighlightedBanner({ media, showsName }: HighlightedBannerProps) {
  const url = getPosterUrl(media, PictureType.HighlightedBannerTile, bannerSize);
  return (
    <div className="tile-poster highlighted-banner">
      <FadingPicture url={url} className="tile-picture" />
      {showsName && <BannerName media={media} />}
    </div>
  );
}

function BannerName({ media }: { readonly media: MediaObject }) {
  return (
    <div className="banner-name one-line" dir="auto">
      {getShownName(media)}
    </div>
  );
}
