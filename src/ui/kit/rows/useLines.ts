import { useMemo, useRef } from 'react';
import type { Row } from './Row';

type Look<Item> = Pick<
  Row<Item>,
  'itemWidth' | 'frameSize' | 'growth' | 'renderItem' | 'renderPlaceholder' | 'renderFocused' | 'isSameItem' | 'onPress'
>;

interface LineOptions<Item> extends Look<Item> {
  readonly items: readonly Item[];
  readonly columnCount: number;
  readonly selectedIndex?: number;
  /** Of the view, which is filled with placeholders, if there are any, while there are no items. */
  readonly height: number;
  readonly lineHeight: number;
  /** Says more of a line, by its first item. Must be stable. */
  describeLine?(item: Item | undefined, index: number): Partial<Row<Item>>;
}

/** Items as lines. One whose items stay is the same record as before, so that a further page draws only its own. */
export function useLines<Item>(options: LineOptions<Item>): readonly Row[] {
  const { items, columnCount, selectedIndex = -1, height, lineHeight, describeLine } = options;
  const { itemWidth, frameSize, growth, renderItem, renderPlaceholder, renderFocused, isSameItem, onPress } = options;
  const { width: frameWidth, height: frameHeight } = frameSize;
  const look = useMemo(
    (): Look<Item> => ({
      itemWidth,
      frameSize: { width: frameWidth, height: frameHeight },
      growth,
      renderItem,
      renderPlaceholder,
      renderFocused,
      isSameItem,
      onPress,
    }),
    [itemWidth, frameWidth, frameHeight, growth, renderItem, renderPlaceholder, renderFocused, isSameItem, onPress],
  );
  const former = useRef<readonly Row<Item>[]>([]);
  const lines = useMemo(() => {
    const lineCount = Math.ceil(items.length / columnCount) || (renderPlaceholder ? Math.ceil(height / lineHeight) : 0);
    return Array.from({ length: lineCount }, (_, line): Row<Item> => {
      const start = line * columnCount;
      const isSelected = selectedIndex >= start && selectedIndex < start + columnCount;
      const next: Row<Item> = {
        ...look,
        id: `${line}`,
        items: items.slice(start, start + columnCount),
        headerHeight: 0,
        height: lineHeight,
        selectedIndex: isSelected ? selectedIndex - start : undefined,
        ...describeLine?.(items[start], start),
      };
      const known = former.current[line];
      return known && isSameLine(known, next) ? known : next;
    });
  }, [items, columnCount, height, lineHeight, look, renderPlaceholder, selectedIndex, describeLine]);
  former.current = lines;
  return lines as readonly Row[];
}

function isSameLine<Item>(line: Row<Item>, other: Row<Item>): boolean {
  const { items, frameSize, ...others } = other;
  const names = Object.keys(others) as (keyof typeof others)[];
  return (
    names.every((name) => line[name] === other[name]) &&
    line.frameSize.width === frameSize.width &&
    line.frameSize.height === frameSize.height &&
    line.items.length === items.length &&
    line.items.every((item, index) => item === items[index])
  );
}
