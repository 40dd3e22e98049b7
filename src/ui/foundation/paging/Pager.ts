import { createDelegatedPromise } from '../../../core/cancellation';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import type { PagerEvents } from './PagerEvent';
import { PagerDataChangeType, PagerEvent } from './PagerEvent';

const TAG = 'Pager';

export type PageRequestHandler<Item> = (startIndex: number, count: number) => Promise<readonly Item[]>;

interface Load {
  readonly startIndex: number;
  readonly pageCount: number;
  /** How the log names what was asked for. */
  readonly description: readonly unknown[];
  readonly beforeRequest?: (page: number) => void;
}

/** Loads a long list page by page. The promise of a load that `clear` or `release` has dropped never settles. */
export class Pager<Item> extends EventEmitter<PagerEvents<Item>> {
  private items: readonly Item[] = [];
  private isOpen = true;
  private nextPage?: { readonly load: Load; readonly promise: Promise<void> };
  private readonly runningLoads = new Set<Load>();

  constructor(
    private readonly requestHandler: PageRequestHandler<Item>,
    readonly pageSize: number,
  ) {
    super();
  }

  /** Replaced at each change, so that a listener may keep it. */
  get data(): readonly Item[] {
    return this.items;
  }

  /** False after a short page, a failure or `release`, until `clear`. */
  get hasMoreData(): boolean {
    return this.isOpen;
  }

  requestNextPage(): Promise<void> {
    if (this.nextPage && this.runningLoads.has(this.nextPage.load)) {
      Log.debug(TAG, 'Fetching data in progress, returning pending promise...');
      return this.nextPage.promise;
    }
    const startIndex = this.items.length;
    Log.debug(TAG, 'Getting', this.pageSize, 'items starting from index', startIndex);
    const load = { startIndex, pageCount: 1, description: ['items starting from index', startIndex] };
    // Noted before the load starts: a listener of its start may ask for the next page too.
    const { promise, delegate } = createDelegatedPromise();
    this.nextPage = { load, promise };
    this.run(load).then(delegate.resolve, delegate.reject);
    return promise;
  }

  /** Asks side by side for the pages from the first item that isn't held, or from `from`, up to `to`. */
  requestRange(from: number, to: number): Promise<void> {
    Log.debug(TAG, 'Getting items between indices', from, 'and', to);
    const start = Math.max(this.items.length, from);
    const pageCount = Math.max(0, Math.ceil((to - start) / this.pageSize));
    return this.run({
      startIndex: Math.floor(start / this.pageSize) * this.pageSize,
      pageCount,
      description: ['items for', pageCount, 'pages'],
      beforeRequest: (page) => Log.debug(TAG, 'Requesting items for page', page),
    });
  }

  /** Drops everything, announces that, and is ready to load anew. The listeners stay. */
  override clear(): void {
    const count = this.items.length;
    this.release();
    this.isOpen = true;
    this.announce(PagerDataChangeType.Removed, 0, count);
  }

  /** Drops everything in silence, and loads nothing until `clear`. */
  release(): void {
    const requestCount = [...this.runningLoads].reduce((sum, { pageCount }) => sum + pageCount, 0);
    this.items = [];
    this.isOpen = false;
    this.runningLoads.clear();
    Log.debug(TAG, 'Disposed', requestCount, 'requests');
  }

  private run(load: Load): Promise<void> {
    if (!this.isOpen) {
      Log.debug(TAG, 'There are no more items available - ignoring request');
      return Promise.resolve();
    }
    this.runningLoads.add(load);
    this.notify(PagerEvent.LoadingStarted, this.items.length === 0);
    return new Promise((resolve, reject) => {
      // The load ends before its outcome is announced, so that a listener can ask for the next page at once.
      this.fetchPages(load).then(
        (items) => this.runningLoads.delete(load) && resolve(this.accept(load, items)),
        (error) => this.runningLoads.delete(load) && reject(this.fail(error)),
      );
    });
  }

  private async fetchPages({ startIndex, pageCount, beforeRequest }: Load): Promise<Item[]> {
    const requests = Array.from({ length: pageCount }, (_, index) => {
      const pageStart = startIndex + index * this.pageSize;
      beforeRequest?.(pageStart / this.pageSize);
      return this.requestHandler(pageStart, this.pageSize);
    });
    return (await Promise.all(requests)).flat();
  }

  private accept({ startIndex, pageCount, description }: Load, items: readonly Item[]): void {
    this.isOpen = items.length >= pageCount * this.pageSize;
    const ending = this.isOpen ? [] : ['- there are no more items available'];
    Log.debug(TAG, 'Got', items.length, ...description, ...ending);
    // A range that needed no page replaces nothing.
    this.items = [...(pageCount > 0 ? this.items.slice(0, startIndex) : this.items), ...items];
    this.announce(PagerDataChangeType.Added, startIndex, items.length);
  }

  private fail(error: unknown): unknown {
    Log.error(TAG, 'Failed to get the requested items - got error', error);
    this.isOpen = false;
    this.notify(PagerEvent.ErrorOccurred, error);
    return error;
  }

  private announce(changeType: PagerDataChangeType, changedItemsStartIndex: number, numChangedItems: number): void {
    const { data, hasMoreData } = this;
    this.notify(PagerEvent.DataChanged, { data, hasMoreData, changeType, changedItemsStartIndex, numChangedItems });
  }
}
