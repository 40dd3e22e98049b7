import { useSyncExternalStore } from 'react';
import type { Row } from './Row';
import { useItemPlace } from './useItemPlace';
import type { RowExtraProps } from './Wall';
import type { WallController } from './WallController';

/** What a row draws over its focused item. The next move takes it away. */
export function FocusedItem({ row, controller }: RowExtraProps) {
  const { items, itemWidth, frameSize, focusedItemWidth = frameSize.width, growth = 1 } = row;
  const index = useSyncExternalStore(controller.onChange, () => findRestingIndex(controller, row)) ?? items.length;
  const place = useItemPlace(index, itemWidth);
  const element = index < items.length && row.renderFocused?.(items[index]);
  if (!element) return null;
  const look = { ...frameSize, width: focusedItemWidth, transform: `scale(${growth})` };
  return (
    <div key={index} className="wall-focused-item" style={{ ...look, ...place }}>
      {element}
    </div>
  );
}

function findRestingIndex({ wall, hasFocus, action, isResting }: WallController, row: Row): number | undefined {
  const isFocused = hasFocus && !action && row.id === wall.row?.id;
  return isResting && (isFocused || row.focusedItemWidth) ? wall.getPlace(row).index : undefined;
}
