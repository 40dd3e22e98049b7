/** In their order, in groups of the given size. The last one may be smaller. */
export function inGroups<Item>(items: readonly Item[], size: number): Item[][] {
  const step = Math.max(1, size);
  const groups: Item[][] = [];
  for (let from = 0; from < items.length; from += step) groups.push(items.slice(from, from + step));
  return groups;
}
