import { dimensions } from '../../../ui/foundation/dimensions';

const { swimlane, swimlaneWithTallTiles, animatedSwimlane } = dimensions;

/** What a stack takes for a row's height until the row has measured itself. */
export function getDefaultRowHeight(itemHeight: number): number {
  return itemHeight + swimlane.defaultInsets.top + animatedSwimlane.headerDefaultHeight;
}

export const defaultSwimlaneHeight = getDefaultRowHeight(swimlane.itemHeight);
export const defaultSwimlaneWithVerticalTilesHeight = getDefaultRowHeight(swimlane.verticalItemHeight);
export const defaultSwimlaneWithTallTilesHeight = getDefaultRowHeight(swimlaneWithTallTiles.itemHeight);
