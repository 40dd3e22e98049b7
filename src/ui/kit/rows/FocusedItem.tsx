import { useSyncExternalStore } from 'react';
import { useItemPlace } from './useItemPlace';
import type { RowExtraProps } from './Wall';

/** What a row draws over its focused item. The next move takes it away. */
export function FocusedItem({ row, controller }: RowExtraProps) {
  const { items, itemWidth, frameSize, focusedItemWidth = frameSize.width } = row;
  const index = useSyncExternalStore(controller.onChange, () => controller.findRestingIndex(row)) ?? items.length;
  const place = useItemPlace(index, itemWidth);
  const element = index < items.length && row.renderFocused?.(items[index]);
  if (!element) return null;
  return (
    <div key={index} className="wall-focused-item" style={{ ...frameSize, width: focusedItemWidth, ...place }}>
      {element}
    </div>
  );
}
