import { isNotSupportedError, MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import type { MediaObject } from '../../../model/media/MediaObject';
import { AutoRetry } from '../../../platform/AutoRetry';
import type { DataSource } from '../../../ui/foundation/paging/DataSource';
import { DataFetcherState } from './DataFetcherState';
import type { Swimlane } from './Swimlane';

const TAG = 'SwimlaneLoader';

/** Fetches as much of one row as is asked for, and tries again by itself after a failure. */
export class SwimlaneLoader {
  state = DataFetcherState.Loading;
  /** Why the row has no data, if not because it is empty. */
  error?: MWError;
  private neededCount = 0;
  private isBusy = false;
  private isDisposed = false;
  private readonly autoRetry = new AutoRetry(() => void this.fetchPage());

  constructor(
    public swimlane: Swimlane,
    private dataSource: DataSource<MediaObject>,
    private readonly onChange: () => void,
  ) {}

  need(count: number): void {
    this.neededCount = Math.max(this.neededCount, count);
    const isShort = this.swimlane.items.length < this.neededCount && !this.dataSource.isFinished();
    if (isShort && !this.isBusy && !this.isDisposed) void this.fetchPage();
  }

  /** For a row that is often empty and quick to read: it takes no room until it has turned out to have items. */
  loadUnseen(): void {
    this.state = DataFetcherState.NoData;
    this.need(1);
  }

  /** Starts over with another list, unless nothing was asked of the row yet. Meanwhile the row stays as it is. */
  replace(dataSource: DataSource<MediaObject>): void {
    this.dataSource = dataSource;
    if (this.neededCount === 0) return;
    this.autoRetry.reset();
    void this.fetchPage();
  }

  redraw(): void {
    this.swimlane = { ...this.swimlane, revision: (this.swimlane.revision ?? 0) + 1 };
  }

  dispose(): void {
    this.isDisposed = true;
    this.autoRetry.cancel();
  }

  /** The loader stays busy from a failure until an attempt succeeds, so that moving about adds no attempts. */
  private async fetchPage(): Promise<void> {
    const { dataSource } = this;
    this.isBusy = true;
    try {
      let items = await dataSource.getNextPage();
      // A list that starts over must reach as far as the viewer has gone.
      while (items.length < this.swimlane.items.length && !dataSource.isFinished() && !this.isDisposed)
        items = await dataSource.getNextPage();
      if (dataSource !== this.dataSource) return;
      this.swimlane = { ...this.swimlane, items: reuseItems(items, this.swimlane.items) };
      this.error = undefined;
      this.isBusy = false;
      this.autoRetry.reset();
    } catch (error) {
      if (dataSource !== this.dataSource) return;
      this.onFailure(error);
    }
    if (this.isDisposed) return;
    this.state = this.swimlane.items.length > 0 ? DataFetcherState.HasData : DataFetcherState.NoData;
    this.onChange();
    this.need(this.neededCount);
  }

  private onFailure(error: unknown): void {
    if (this.isDisposed) return;
    if (isNotSupportedError(error)) {
      Log.info(TAG, 'Row left out:', this.swimlane.id, error);
      return;
    }
    Log.warn(TAG, 'Failed to load row', this.swimlane.id, error);
    this.error = MWError.fromUnknown(error);
    this.autoRetry.schedule();
  }
}

/** An item that comes again as it was stays the same object, and its tile is not drawn anew. */
function reuseItems(items: readonly MediaObject[], former: readonly MediaObject[]): readonly MediaObject[] {
  return items.map((item) => {
    const known = former.find((candidate) => candidate.equals(item));
    return known && (known === item || describe(known) === describe(item)) ? known : item;
  });
}

/** All that the record says. What it mentions again is left out, because an event and its title hold each other. */
function describe(item: MediaObject): string {
  const mentioned = new Set<unknown>();
  return JSON.stringify(item, (_name, value: unknown) => {
    if (typeof value !== 'object' || value === null) return value;
    if (mentioned.has(value)) return undefined;
    mentioned.add(value);
    return value;
  });
}
