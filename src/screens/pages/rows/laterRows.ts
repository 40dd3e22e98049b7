import type { MediaRow } from '../../browse/tiles/useMediaRows';
import type { PageSwimlane } from '../stack/rowKinds';
import { getSwimlaneKind, isMediaSwimlane, RowKind } from '../stack/rowKinds';
import { createHighlightedRow } from './highlightedRow';
import { createMenuRow } from './menuRow';
import type { PageRow, RowContext } from './PageRow';
import { createReelRow } from './reelRow';

export { createPCUnlockedAsyncIterator } from '../../../cms/createPCUnlockedAsyncIterator';
export { fetchMenuEntries } from './fetchMenuEntries';

/** `room` is the row without its items. */
export function createLaterRow(swimlane: PageSwimlane, room: MediaRow, context: RowContext): PageRow {
  if (!isMediaSwimlane(swimlane)) return createMenuRow(swimlane, room, context);
  const isReelRow = getSwimlaneKind(swimlane) === RowKind.Reels;
  return isReelRow ? createReelRow(swimlane, room, context) : createHighlightedRow(swimlane, room);
}
