export interface GridSpace {
  readonly width: number;
  readonly itemWidth: number;
  readonly itemCount: number;
  readonly minimumSpacing?: number;
  /** 0 is none. */
  readonly maximumSpacing?: number;
}

export interface GridColumns {
  readonly columnCount: number;
  /** Between two columns. */
  readonly spacing: number;
  /** Before the first column. */
  readonly indent: number;
  /** Of the items. */
  readonly scale: number;
}

/**
 * As many columns as fit. They spread from edge to edge; where that would put them too far apart, the room before the
 * first is as wide as each gap. A single column stands in the middle.
 */
export function layOutColumns(space: GridSpace): GridColumns {
  const { width, itemWidth, itemCount, minimumSpacing = 0, maximumSpacing = 0 } = space;
  const columnCount = Math.max(1, Math.floor((width + minimumSpacing) / (itemWidth + minimumSpacing)));
  const spareWidth = Math.max(0, width - columnCount * itemWidth);
  const isFull = itemCount >= columnCount || itemCount === 0;
  const spread = Math.round(spareWidth / (columnCount > 1 ? columnCount - 1 : 2));
  const spacing = isFull ? spread : minimumSpacing;
  if (maximumSpacing > 0 && spacing > maximumSpacing) {
    const even = Math.round(spareWidth / (columnCount + 1));
    return { columnCount, spacing: even, indent: even, scale: 1 };
  }
  return { columnCount, spacing, indent: columnCount === 1 ? spacing : 0, scale: 1 };
}

/** Columns from edge to edge with the same gap everywhere, by items that are a little smaller or larger than usual. */
export function shareOutColumns(space: Pick<GridSpace, 'width' | 'itemWidth' | 'minimumSpacing'>): GridColumns {
  const { width, itemWidth, minimumSpacing: spacing = 0 } = space;
  const columnCount = Math.max(1, Math.round((width + spacing) / (itemWidth + spacing)));
  return { columnCount, spacing, indent: 0, scale: ((width + spacing) / columnCount - spacing) / itemWidth };
}
