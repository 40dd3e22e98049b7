interface RowItemPlace {
  readonly rowId: string;
  readonly index: number;
}

/** Of the item that an event happened in. */
export function findItemIndex(target: EventTarget): number | undefined {
  const index = target instanceof Element ? target.closest('[data-index]')?.getAttribute('data-index') : undefined;
  return index ? Number(index) : undefined;
}

export function findRowItem(target: EventTarget): RowItemPlace | undefined {
  const index = findItemIndex(target);
  const rowId = target instanceof Element && target.closest('[data-row]')?.getAttribute('data-row');
  return index !== undefined && rowId ? { rowId, index } : undefined;
}
