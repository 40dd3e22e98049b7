import type { Component } from '../../../cms/Page';
import { isSwimlaneWithTallTiles, isVerticalSwimlane } from '../../../cms/swimlaneHelpers';
import type { Size } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';

export const {
  horizontalMargin: swimlaneHorizontalMargin,
  verticalMargin: swimlaneVerticalMargin,
  itemWidth: swimlaneItemWidth,
  itemHeight: swimlaneItemHeight,
  verticalItemWidth: swimlaneVerticalItemWidth,
  verticalItemHeight: swimlaneVerticalItemHeight,
} = dimensions.swimlane;

export const { itemWidth: swimlaneTallItemWidth, itemHeight: swimlaneTallItemHeight } =
  dimensions.swimlaneWithTallTiles;

export const swimlaneDefaultItemSize: Size = { width: swimlaneItemWidth, height: swimlaneItemHeight };
export const swimlaneVerticalItemSize: Size = { width: swimlaneVerticalItemWidth, height: swimlaneVerticalItemHeight };
export const swimlaneTallItemSize: Size = { width: swimlaneTallItemWidth, height: swimlaneTallItemHeight };

/** The room that one item takes in its row, with the gap to the next. */
export function getSwimlaneItemSize(component?: Component): Size {
  if (isSwimlaneWithTallTiles(component)) return swimlaneTallItemSize;
  return isVerticalSwimlane(component) ? swimlaneVerticalItemSize : swimlaneDefaultItemSize;
}
