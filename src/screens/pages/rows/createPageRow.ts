import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import { getRowHeight, tileDimensions } from '../../browse/tiles/tileDimensions';
import type { MediaRow } from '../../browse/tiles/useMediaRows';
import { createMediaRow } from '../../browse/tiles/useMediaRows';
import type { PageSwimlane } from '../stack/rowKinds';
import { getSwimlaneKind, isFolderSwimlane, isMediaSwimlane, RowKind } from '../stack/rowKinds';
import { findLaterRows } from './loadLaterRows';
import type { PageRow, RowContext } from './PageRow';

const titleHeight = tileDimensions.descriptionMargin + getLineHeight(TextType.TileTitle);

export function createPageRow(swimlane: PageSwimlane, context: RowContext): PageRow {
  const kind = getSwimlaneKind(swimlane);
  if (kind === RowKind.Media && isMediaSwimlane(swimlane)) return createMediaRow(swimlane, context.onMediaPress);
  // Until its items come, and the code that draws them, a row is its title and the room for them.
  const room: MediaRow = {
    ...createMediaRow({ ...swimlane, items: [] }, context.onMediaPress),
    height: getRowHeight(getItemHeight(swimlane)),
    renderPlaceholder: undefined,
  };
  return findLaterRows()?.createLaterRow(swimlane, room, context) ?? room;
}

/** Of what only `laterRows` can draw. */
function getItemHeight(swimlane: PageSwimlane): number {
  switch (getSwimlaneKind(swimlane)) {
    case RowKind.Menu:
      return dimensions.menuTile.tileHeight + (isFolderSwimlane(swimlane) ? 0 : titleHeight);
    case RowKind.Reels:
      return dimensions.reelTile.vertical.height;
    default:
      return dimensions.swimlaneWithHighlightedBanner.tileHeight;
  }
}
