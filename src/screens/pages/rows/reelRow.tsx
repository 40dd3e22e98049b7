import { AppRoutes } from '../../../core/AppRoutes';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import { isReel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PictureType } from '../../../model/pictures/Picture';
import { isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { findScreen } from '../../../ui/frame/screenTable';
import type { Swimlane } from '../../browse/data/Swimlane';
import { getShownName } from '../../browse/info/mediaInfo';
import type { MediaRow } from '../../browse/tiles/useMediaRows';
import { findFirstFilter } from '../stack/rowKinds';
import { openReelLater } from './openLater';
import type { RowContext } from './PageRow';
import { FramedPicture, getItemWidth, PlainTile } from './PlainTile';

const frameSize = dimensions.reelTile.vertical.poster;

/** Short clips. A press opens the feed of them all at that one. */
export function createReelRow(swimlane: Swimlane, room: MediaRow, context: RowContext): MediaRow {
  const { component, title, items } = swimlane;
  const filter = component && findFirstFilter(component);
  return {
    ...room,
    swimlane,
    items,
    actions: undefined,
    frameSize,
    itemWidth: getItemWidth(frameSize),
    renderItem: (reel, index) => <ReelTile key={index} index={index} reel={reel} />,
    onPress: (reel) =>
      isReel(reel) && findScreen(AppRoutes.Reel)
        ? openReelLater(context.navigation, reel.id, filter, title)
        : context.onMediaPress(reel, swimlane),
  };
}

function ReelTile({ index, reel }: { readonly index: number; readonly reel: MediaObject }) {
  const title = getShownName(reel);
  const texts = (
    <>
      <div className={`tile-title two-lines ${isPhone ? 'reel-title-phone' : ''}`} dir="auto">
        {title}
      </div>
      <div className="tile-info one-line">{getFormattedDuration(reel)}</div>
    </>
  );
  return (
    <PlainTile index={index} frameSize={frameSize} title={title} texts={texts}>
      <FramedPicture media={reel} type={PictureType.Tile} size={frameSize} />
    </PlainTile>
  );
}
