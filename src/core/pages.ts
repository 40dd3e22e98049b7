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

/** Converts every page, the last one too. */
export async function* mapPages<Item, Result>(
  pages: Pages<Item>,
  convert: (page: Item[]) => Result[] | Promise<Result[]>,
): Pages<Result> {
  for (;;) {
    const { value, done } = await pages.next();
    // Safari hands out the promise itself, unless it is awaited here.
    if (done) return await convert(value);
    yield convert(value);
  }
}

/** Without a page size the whole list is the last page. With one, the first page that is not full is. */
export async function* createAsyncIteratorFromArray<Item>(
  items: readonly Item[] = [],
  pageSize = Number.POSITIVE_INFINITY,
): Pages<Item> {
  if (!(pageSize >= 1)) return [];
  for (let start = 0; ; start += pageSize) {
    const page = items.slice(start, start + pageSize);
    if (page.length < pageSize) return page;
    yield page;
  }
}

export async function* createAsyncIteratorFromPromise<Item>(items: Promise<readonly Item[]>): Pages<Item> {
  return yield* createAsyncIteratorFromArray(await items);
}

export function createEmptyAsyncIterator<Item>(): Pages<Item> {
  return createAsyncIteratorFromArray<Item>();
}

/** For a list that is read whole, page by page. */
export const defaultPageSize = 20;
