import type { Row } from './Row';

interface RowItemsProps {
  readonly row: Row;
  readonly from: number;
  /** Exclusive. */
  readonly to: number;
}

/** A stretch of a row's items, or of placeholders while it is loading. */
export function RowItems({ row, from, to }: RowItemsProps) {
  const { items } = row;
  const elements = [];
  for (let index = from; index < to; index++) {
    if (index < items.length) elements.push(row.renderItem(items[index], index));
    else if (items.length === 0) elements.push(row.renderPlaceholder?.(index));
  }
  return elements;
}
