import { isNotSupportedError, MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import type { Pages } from '../../../core/pages';
import { AutoRetry } from '../../../platform/AutoRetry';

/** Makes a list's pages anew, from the first on. */
type DataFetcherFactory<Item> = () => Pages<Item>;

export interface DataSourceOptions<Item> {
  /** Names the list in the log. */
  readonly tag?: string;
  readonly dataFetcherFactory: DataFetcherFactory<Item>;
  /** 0 is none. */
  readonly limit?: number;
  /** By this an item is known that comes again: on a later page, or because the list starts over after a failure. */
  readonly getKey: (item: Item, place: number) => string | number;
}

/**
 * Reads a paged list as far as it is asked to. The items only grow, so a position always means one item. After a
 * failure it offers no more until it is time for another attempt, which `onRetry` has to make.
 */
export class DataSource<Item> {
  items: readonly Item[] = [];
  /** Why the last attempt failed, if it did. */
  error?: MWError;
  isFinished = false;
  /** The list goes on beyond the limit. */
  isCut = false;
  isDisposed = false;
  private dataFetcher?: Pages<Item>;
  private place = 0;
  private request?: Promise<void>;
  private isPausing = false;
  private readonly autoRetry: AutoRetry;

  constructor(
    private readonly options: DataSourceOptions<Item>,
    onRetry: () => void,
  ) {
    this.autoRetry = new AutoRetry(() => {
      this.isPausing = false;
      onRetry();
    });
  }

  get hasMore(): boolean {
    return !this.isFinished && !this.isPausing && !this.isDisposed;
  }

  /** Ends when there are more items, the list has ended or the attempt has failed. Never rejects. */
  fetchPage(): Promise<void> {
    this.request ??= this.fetchMore().finally(() => {
      this.request = undefined;
    });
    return this.request;
  }

  dispose(): void {
    this.isDisposed = true;
    this.autoRetry.cancel();
  }

  private async fetchMore(): Promise<void> {
    if (!this.hasMore) return;
    const heldCount = this.items.length;
    try {
      while (this.hasMore && this.items.length === heldCount) await this.readPage();
      this.error = undefined;
      this.autoRetry.reset();
    } catch (error) {
      // A generator that has thrown claims to be at its end. The next attempt starts over and passes what is held.
      this.dataFetcher = undefined;
      if (!this.isDisposed) this.onFailure(error);
    }
  }

  private async readPage(): Promise<void> {
    const { dataFetcherFactory, getKey, limit = 0 } = this.options;
    if (!this.dataFetcher) {
      this.dataFetcher = dataFetcherFactory();
      this.place = 0;
    }
    const { value: page, done = false } = await this.dataFetcher.next();
    const heldKeys = new Set(this.items.map(getKey));
    const news = page.filter((item, index) => !heldKeys.has(getKey(item, this.place + index)));
    const items = [...this.items, ...news];
    this.place += page.length;
    this.isCut = limit > 0 && items.length > limit;
    this.items = this.isCut ? items.slice(0, limit) : items;
    this.isFinished = done || this.isCut;
  }

  private onFailure(error: unknown): void {
    if (isNotSupportedError(error)) {
      Log.info('DataSource', 'Not supported:', this.options.tag, error);
      this.isFinished = true;
      return;
    }
    Log.warn('DataSource', 'Failed to load', this.options.tag, error);
    this.error = MWError.fromUnknown(error);
    this.isPausing = true;
    this.autoRetry.schedule();
  }
}
