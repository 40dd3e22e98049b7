/*
 * Keeps a list in state and changes it through stable functions. They read `getStateSync` rather
 * than the rendered items, so two calls to `add` with one key in the same turn add one item.
 */
import { useFunction } from './useFunction';
import { useSynchronizedState } from './useSynchronizedState';

interface ItemsOptions<Item> {
  readonly onItemsUpdated?: () => void;
  readonly keyExtractor?: (item: Item) => unknown;
}

/** A list in which no two items have the same key. */
export function useItems<Item>({ onItemsUpdated, keyExtractor = (item) => item }: ItemsOptions<Item> = {}) {
  const [{ state: items, getStateSync }, setItems] = useSynchronizedState<readonly Item[]>([]);
  const holds = (item: Item) => getStateSync().some((other) => keyExtractor(other) === keyExtractor(item));
  const update = (next: readonly Item[]) => {
    setItems(next);
    onItemsUpdated?.();
  };

  const add = useFunction((item: Item) => {
    // An item whose key is already held doesn't replace the old one, and `onItemsUpdated` stays
    // silent.
    if (!holds(item)) update([...getStateSync(), item]);
  });
  const remove = useFunction((item: Item) => {
    if (holds(item)) update(getStateSync().filter((other) => keyExtractor(other) !== keyExtractor(item)));
  });
  // Unlike the other two, it reports an update even when the list was already empty.
  const clear = useFunction(() => update([]));
  return { items, add, remove, clear };
}
