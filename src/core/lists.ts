/** Drops only the results that are absent: 0, false and "" stay. */
export function compactMap<Item, Result>(
  items: readonly Item[],
  convert: (item: Item, index: number) => Result | null | undefined,
): Result[] {
  return items.map((item, index) => convert(item, index)).filter((result): result is Result => result != null);
}

export function makeArray<Item>(value: Item | Item[] | null | undefined): Item[] {
  if (value == null) return [];
  return Array.isArray(value) ? value : [value];
}

/** Keeps the first of the items that have the same key. */
export function unique<Item>(items: readonly Item[], key?: keyof Item | ((item: Item) => unknown)): Item[] {
  if (key === undefined) return [...new Set(items)];
  const seen = new Set<unknown>();
  return items.filter((item) => {
    const value = typeof key === 'function' ? key(item) : item[key];
    return !seen.has(value) && seen.add(value);
  });
}

export function maxBy<Item>(items: readonly Item[], isBetter: (item: Item, best: Item) => boolean): Item | undefined {
  return items.length > 0 ? items.reduce((best, item) => (isBetter(item, best) ? item : best)) : undefined;
}

/** Where the item belongs in a list that is sorted by the key: before the items with an equal one. */
export function sortedIndexBy<Item>(
  sorted: readonly Item[],
  item: Item,
  keyOf: (item: Item) => number | string,
): number {
  const key = keyOf(item);
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (keyOf(sorted[middle] as Item) < key) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** Unlike `Boolean`, it tells the compiler what a filter has left. */
export function isTruthy<Value>(value: Value | false | 0 | '' | null | undefined): value is Value {
  return Boolean(value);
}

/** The same items in the same places. */
export function compareArrays(first: readonly unknown[], second: readonly unknown[]): boolean {
  return first.length === second.length && first.every((item, index) => Object.is(item, second[index]));
}
