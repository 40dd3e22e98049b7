import type { Pages } from '../../../core/pages';

/** Makes a list's pages anew, from the first on. */
export type DataFetcherFactory<Item> = () => Pages<Item>;

/** The items of a paged list that have been fetched so far. They only grow, so a position always means one item. */
export class DataSource<Item extends { readonly id: string }> {
  private items: readonly Item[] = [];
  private dataFetcher?: Pages<Item>;
  private finished = false;
  private request?: Promise<readonly Item[]>;

  /** A `limit` of 0 is none. */
  constructor(
    private readonly dataFetcherFactory: DataFetcherFactory<Item>,
    private readonly limit = 0,
  ) {}

  isFinished(): boolean {
    return this.finished;
  }

  /** Answers all items, once there are more of them or the list has ended. After a failure it may be called again. */
  getNextPage(): Promise<readonly Item[]> {
    this.request ??= this.fetchMore().finally(() => {
      this.request = undefined;
    });
    return this.request;
  }

  private async fetchMore(): Promise<readonly Item[]> {
    const heldCount = this.items.length;
    try {
      while (!this.finished && this.items.length === heldCount) {
        this.dataFetcher ??= this.dataFetcherFactory();
        const { value, done = false } = await this.dataFetcher.next();
        this.append(value);
        this.finished = done || (this.limit > 0 && this.items.length >= this.limit);
      }
    } catch (error) {
      // A generator that has thrown claims to be at its end. The next attempt starts over and passes what is held.
      this.dataFetcher = undefined;
      throw error;
    }
    return this.items;
  }

  private append(page: readonly Item[]): void {
    const heldIds = new Set(this.items.map(({ id }) => id));
    const items = [...this.items, ...page.filter(({ id }) => !heldIds.has(id))];
    this.items = this.limit > 0 ? items.slice(0, this.limit) : items;
  }
}
