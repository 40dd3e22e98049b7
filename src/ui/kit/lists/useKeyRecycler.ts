import { useLazyValue } from '../../foundation/hooks/useLazyValue';

type Id = string | number;

export interface RecycledKeys<Item> {
  /** In the order of their keys, so that React moves no element. */
  readonly sortedNodes: Item[];
  readonly keyMap: ReadonlyMap<Id, number>;
}

export type KeyRecycler = <Item>(items: readonly Item[], getId: (item: Item) => Id) => RecycledKeys<Item>;

/** An item that enters takes over the key of one that has left, and with it its mounted elements. */
export function createKeyRecycler(): KeyRecycler {
  let formerKeys: ReadonlyMap<Id, number> = new Map();
  let keyCount = 0;
  return (items, getId) => {
    const ids = new Set(items.map(getId));
    const freeKeys = [...formerKeys].filter(([id]) => !ids.has(id)).map(([, key]) => key);
    const keyMap = new Map([...ids].map((id) => [id, formerKeys.get(id) ?? freeKeys.pop() ?? keyCount++]));
    formerKeys = keyMap;
    const keyOf = (item: (typeof items)[number]) => keyMap.get(getId(item)) ?? 0;
    return { keyMap, sortedNodes: [...items].sort((first, second) => keyOf(first) - keyOf(second)) };
  };
}

/** For children that are placed absolutely, whose order doesn't show. */
export function useKeyRecycler(): KeyRecycler {
  return useLazyValue(createKeyRecycler);
}
