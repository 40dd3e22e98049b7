import { useMemo, useRef } from 'react';
import { dimensions } from '../../foundation/dimensions';
import type { GridProps } from './Grid';
import type { GridColumns } from './gridColumns';
import { layOutColumns } from './gridColumns';
import type { Row } from './Row';

interface GridLines extends GridColumns {
  readonly lines: readonly Row[];
  /** From the start of one item to the start of the next. */
  readonly itemWidth: number;
}

/** The grid's lines as rows. One whose items stay is the same record as before, so a further page draws only its own. */
export function useGridLines(props: GridProps, { width, height }: { width: number; height: number }): GridLines {
  const { items, itemSize, minimumSpacing, maximumSpacing, selectedIndex = -1 } = props;
  const { rowSpacing = dimensions.margins.large, frameSize = itemSize } = props;
  const { header, headerHeight = 0, renderItem, renderPlaceholder, renderFocused, isSameItem, onPress } = props;
  const columns = layOutColumns({
    width,
    itemWidth: itemSize.width,
    itemCount: items.length,
    minimumSpacing,
    maximumSpacing,
  });
  const { columnCount, spacing } = columns;
  const itemWidth = itemSize.width + spacing;
  const lineHeight = itemSize.height + rowSpacing;

  const look = useMemo(
    () => ({ itemWidth, frameSize, renderItem, renderPlaceholder, renderFocused, isSameItem, onPress }),
    [itemWidth, frameSize, renderItem, renderPlaceholder, renderFocused, isSameItem, onPress],
  );
  const former = useRef<readonly Row[]>([]);
  const lines = useMemo(() => {
    const lineCount = Math.ceil(items.length / columnCount) || Math.ceil(height / lineHeight);
    return Array.from({ length: lineCount }, (_, line): Row => {
      const start = line * columnCount;
      const isFirst = line === 0;
      const next: Row = {
        ...look,
        id: `${line}`,
        items: items.slice(start, start + columnCount),
        header: isFirst && header,
        headerHeight: isFirst ? headerHeight : 0,
        height: lineHeight + (isFirst ? headerHeight : 0),
        selectedIndex:
          selectedIndex >= start && selectedIndex < start + columnCount ? selectedIndex - start : undefined,
      };
      const known = former.current[line];
      return known && isSameLine(known, next) ? known : next;
    });
  }, [items, columnCount, height, lineHeight, look, header, headerHeight, selectedIndex]);
  former.current = lines;
  return { ...columns, lines, itemWidth };
}

function isSameLine(line: Row, other: Row): boolean {
  const names = Object.keys(other) as (keyof Row)[];
  return (
    names.every((name) => name === 'items' || line[name] === other[name]) &&
    line.items.length === other.items.length &&
    line.items.every((item, index) => item === other.items[index])
  );
}
