interface RowItemPlace {
  readonly rowId: string;
  readonly index: number;
}

type IndexName = 'data-index' | 'data-action';

/** Of the item that an event happened in. */
export function findItemIndex(target: EventTarget | null, name: IndexName = 'data-index'): number | undefined {
  const index = target instanceof Element ? target.closest(`[${name}]`)?.getAttribute(name) : undefined;
  return index ? Number(index) : undefined;
}

/** An item, or with `data-action` one of the row's actions. */
export function findRowItem(target: EventTarget | null, name?: IndexName): RowItemPlace | undefined {
  const index = findItemIndex(target, name);
  const rowId = target instanceof Element && target.closest('[data-row]')?.getAttribute('data-row');
  return index !== undefined && rowId ? { rowId, index } : undefined;
}
