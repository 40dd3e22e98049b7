/** A paged list. Each step yields a page, and the last page is the return value, which `for await` would drop. */
export type Pages<Item> = AsyncGenerator<Item[], Item[], void>;

export async function fetchWholeGeneratorContent<Item>(pages: Pages<Item>): Promise<Item[]> {
  const items: Item[] = [];
  for (;;) {
    const { value, done } = await pages.next();
    items.push(...value);
    if (done) return items;
  }
}
