import type { Size } from '../../../model/pictures/Picture';
import { isATV, isDesktopBrowser } from '../../../platform/flags';

export interface GridOptions {
  readonly gridSize: Size;
  readonly itemSize: Size;
  /** With `maximumSpacing`, the bounds of the gap between columns. Width that is left over stays empty at the end. */
  readonly minimumSpacing?: number;
  readonly maximumSpacing?: number;
  readonly rowSpacing?: number;
  readonly insets?: { readonly top?: number; readonly left?: number };
  readonly headerHeight: number;
}

export interface GridLayout {
  readonly itemsPerRow: number;
  readonly rowsPerScreen: number;
  calculateItemPositionForIndex(index: number): { row: number; column: number };
  getItemLayout(row: number, column: number): Size & { position: 'absolute'; top: number; left: number };
  /** The rows to keep loaded around the item that has the focus, both ends included. */
  getVisibleRows(index: number): { from: number; to: number };
}

/** In each direction. A desktop browser scrolls freely, so it keeps every row. */
const SCREENS_KEPT = isDesktopBrowser ? Infinity : isATV ? 1.5 : 2;

export function createGridLayout(options: GridOptions, screensKept = SCREENS_KEPT): GridLayout {
  const { gridSize, itemSize, minimumSpacing = 0, maximumSpacing = Infinity, rowSpacing = 0, insets } = options;
  const { width, height } = itemSize;
  const itemsPerRow = Math.floor(countIn(gridSize.width, width + minimumSpacing));
  const evenSpacing = itemsPerRow > 1 ? (gridSize.width - itemsPerRow * width) / (itemsPerRow - 1) : 0;
  const columnSpacing = Math.min(Math.max(evenSpacing, minimumSpacing), maximumSpacing);

  const calculateItemPositionForIndex = (index: number) =>
    itemsPerRow < 1 ? { row: 0, column: 0 } : { row: Math.floor(index / itemsPerRow), column: index % itemsPerRow };

  return {
    itemsPerRow,
    rowsPerScreen: Math.ceil(countIn(gridSize.height, height + rowSpacing)),
    calculateItemPositionForIndex,
    getItemLayout: (row, column) => ({
      position: 'absolute',
      top: options.headerHeight + (insets?.top ?? 0) + row * (height + rowSpacing),
      left: (insets?.left ?? 0) + column * (width + columnSpacing),
      width,
      height,
    }),
    getVisibleRows(index) {
      if (screensKept === Infinity) return { from: 0, to: Infinity };
      if (height === 0) return { from: index, to: index };
      const { row } = calculateItemPositionForIndex(index);
      const span = Math.ceil((screensKept * gridSize.height) / height);
      return { from: Math.max(0, row - span), to: row + span };
    },
  };
}

/** Of items that are not measured yet none fit, rather than endlessly many. */
function countIn(room: number, pitch: number): number {
  return pitch > 0 ? room / pitch : 0;
}
