import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import type { GridLayout, GridOptions } from './gridLayout';
import { createGridLayout } from './gridLayout';

/** The same object for as long as the numbers are the same, so the options may be written inline. */
export function useGridLayout(options: GridOptions): GridLayout {
  const { gridSize, itemSize, minimumSpacing, maximumSpacing, rowSpacing, insets, headerHeight } = options;
  const sizes = [gridSize.width, gridSize.height, itemSize.width, itemSize.height];
  const spaces = [minimumSpacing, maximumSpacing, rowSpacing, insets?.top, insets?.left, headerHeight];
  return useLazyMemo(() => createGridLayout(options), [...sizes, ...spaces]);
}
