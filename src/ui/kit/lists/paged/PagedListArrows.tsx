/*
 * Puts an arrow button at either end of a paged row, each moving the row by one tile. The parent
 * owns the index: a press hands it a new one, already limited to the row, so pressing at an end
 * asks for the same place again.
 */
import { isBigScreen } from '../../../../platform/flags';
import { View } from '../../../foundation/elements/View';
import { ArrowButtonGrosso } from '../../controls/ArrowButtonGrosso';
import type { ArrowButtonTheme } from '../../controls/ArrowButtonTheme';
import { ArrowButtonType } from '../../controls/ArrowButtonTheme';
import { arrowSelector } from '../../controls/arrowSelectorForm';
import { limitFirstIndex } from './pagedWindow';

interface Props {
  readonly itemsCount: number;
  readonly visibleItems: number;
  readonly theme?: ArrowButtonTheme;
  readonly topOffset: number;
  readonly arrowMargin?: number;
  readonly firstVisibleItemIndex: number;
  readonly setFirstVisibleItemIndex: (index: number) => void;
}

const ARROWS = [
  { type: ArrowButtonType.Left, side: 'start', step: -1 },
  { type: ArrowButtonType.Right, side: 'end', step: 1 },
] as const;

/** What to take off a list's container because all its tiles fit, and it needs no arrows. */
export function getArrowsWidthPlaceholder(itemsCount: number, visibleItems: number): number {
  // On a big screen, 3 tiles with 3 in view give up the width of two arrows. With 4 tiles nothing
  // is taken off, as the arrows are then needed.
  return isBigScreen && itemsCount <= visibleItems ? 2 * arrowSelector.width : 0;
}

export function PagedListArrows({ theme, topOffset, arrowMargin = 0, setFirstVisibleItemIndex, ...props }: Props) {
  const { itemsCount: count, visibleItems: visible, firstVisibleItemIndex: first } = props;
  if (count <= visible) return null;
  // Half an arrow's width lies outside the container's edge, and `arrowMargin` moves it further
  // out.
  const outset = Math.round(arrowSelector.width / 2) + arrowMargin;
  return ARROWS.map(({ type, side, step }) => (
    <View key={type} style={{ position: 'absolute', top: topOffset, [side]: -outset }}>
      <ArrowButtonGrosso
        type={type}
        theme={theme}
        onPress={() => setFirstVisibleItemIndex(limitFirstIndex(first + step, { first, visible, count }))}
      />
    </View>
  ));
}
