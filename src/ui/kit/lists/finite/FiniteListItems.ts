import { Log } from '../../../../core/log';
import { mapPages } from '../../../../core/pages';
import { AutoRetry } from '../../../../platform/AutoRetry';
import type { DataFetcherFactory } from '../../../foundation/paging/DataSource';
import { DataSource } from '../../../foundation/paging/DataSource';
import type { FiniteListItem } from './finiteListProps';

/** What has come of one source so far. After a failure it offers no more until it is time for another attempt. */
export class FiniteListItems<Item extends FiniteListItem> {
  items: readonly Item[] = [];
  private hasFailed = false;
  private isDisposed = false;
  private readonly source: DataSource<{ readonly id: string; readonly item: Item }>;
  private readonly autoRetry: AutoRetry;

  constructor(
    factory: DataFetcherFactory<Item>,
    private readonly debugName: string | undefined,
    onRetry: () => void,
  ) {
    // A source starts over after a failure. By their places its items are told from those that are here already.
    this.source = new DataSource(() => {
      let place = 0;
      return mapPages(factory(), (page) => page.map((item) => ({ id: `${place++}`, item })));
    });
    this.autoRetry = new AutoRetry(() => {
      this.hasFailed = false;
      onRetry();
    });
  }

  get isComplete(): boolean {
    return this.source.isFinished();
  }

  get hasMore(): boolean {
    return !this.isComplete && !this.hasFailed && !this.isDisposed;
  }

  /** Never rejects. */
  async fetchPage(): Promise<void> {
    try {
      this.items = (await this.source.getNextPage()).map(({ item }) => item);
      this.autoRetry.reset();
    } catch (error) {
      if (!this.hasMore) return;
      Log.warn('FiniteList', 'Failed to load items of', this.debugName, error);
      this.hasFailed = true;
      this.autoRetry.schedule();
    }
  }

  dispose(): void {
    this.isDisposed = true;
    this.autoRetry.cancel();
  }
}
