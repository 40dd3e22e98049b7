import type { MWError } from '../../../core/errors';
import type { DataSourceOptions } from '../../../ui/foundation/paging/DataSource';
import { DataSource } from '../../../ui/foundation/paging/DataSource';
import { DataFetcherState } from './DataFetcherState';
import type { Swimlane } from './Swimlane';

export interface SwimlaneContent<Item> extends DataSourceOptions<Item> {
  /** For a title that is known only together with the items. */
  getTitle?(): string;
}

/** Keeps the record of one row, with as many items as are asked for. */
export class SwimlaneLoader<Item extends object> {
  state = DataFetcherState.Loading;
  /** Why the row has no data, if not because it is empty. */
  error?: MWError;
  /** The list goes on where the row ends. */
  isCut = false;
  isBusy = false;
  private neededCount = 0;
  private source: DataSource<Item>;
  private readonly hiddenKeys = new Set<string | number>();

  constructor(
    public swimlane: Swimlane<Item>,
    private content: SwimlaneContent<Item>,
    private readonly onChange: () => void,
  ) {
    this.source = this.open();
    this.swimlane = { ...swimlane, hide: (item) => this.hide(item) };
  }

  /** All that the list has is in the row. */
  get isComplete(): boolean {
    return this.source.isFinished && !this.isCut;
  }

  need(count: number): void {
    this.neededCount = Math.max(this.neededCount, count);
    const isShort = this.swimlane.items.length < this.neededCount && this.source.hasMore;
    if (isShort && !this.isBusy) void this.fetchPage();
  }

  /** For a row that is often empty and quick to read: it takes no room until it has turned out to have items. */
  loadUnseen(): void {
    this.state = DataFetcherState.NoData;
    this.need(1);
  }

  /** Starts over with another list, unless nothing was asked of the row yet. Meanwhile the row stays as it is. */
  replace(content: SwimlaneContent<Item>): void {
    this.content = content;
    // It may have them again, put off to a later time.
    this.hiddenKeys.clear();
    this.startOver();
  }

  redraw(): void {
    this.swimlane = { ...this.swimlane, revision: (this.swimlane.revision ?? 0) + 1 };
  }

  dispose(): void {
    this.source.dispose();
  }

  private hide(item: Item): void {
    this.hiddenKeys.add(this.content.getKey(item, this.swimlane.items.indexOf(item)));
    this.showItems(this.swimlane.items);
    this.onChange();
    // The list may have got others since it was read.
    if (this.swimlane.items.length === 0 && this.source.isFinished) this.startOver();
    else this.need(this.neededCount);
  }

  private startOver(): void {
    this.source.dispose();
    this.source = this.open();
    if (this.neededCount > 0) void this.fetchPage();
  }

  private showItems(items: readonly Item[]): void {
    const { getKey } = this.content;
    const shown = items.filter((item, place) => !this.hiddenKeys.has(getKey(item, place)));
    this.swimlane = { ...this.swimlane, items: shown, hasMore: this.source.hasMore };
    if (this.swimlane.items.length > 0) this.state = DataFetcherState.HasData;
    else this.state = this.source.hasMore ? DataFetcherState.Loading : DataFetcherState.NoData;
  }

  private open(): DataSource<Item> {
    return new DataSource(this.content, () => void this.fetchPage());
  }

  private async fetchPage(): Promise<void> {
    const { source } = this;
    this.isBusy = true;
    await source.fetchPage();
    // A list that starts over must reach as far as the viewer has gone.
    while (source.items.length < this.swimlane.items.length && source.hasMore) await source.fetchPage();
    if (source.isDisposed) return;
    this.isBusy = false;
    this.error = source.error;
    if (!this.error) {
      this.isCut = source.isCut;
      this.swimlane = { ...this.swimlane, title: this.content.getTitle?.() ?? this.swimlane.title };
    }
    this.showItems(this.error ? this.swimlane.items : this.reuseItems(this.swimlane.items));
    this.onChange();
    this.need(this.neededCount);
  }

  /** An item that comes again as it was stays the same object, and its tile is not drawn anew. */
  private reuseItems(former: readonly Item[]): readonly Item[] {
    const { getKey } = this.content;
    const known = new Map(former.map((item, place) => [getKey(item, place), item]));
    return this.source.items.map((item, place) => {
      const held = known.get(getKey(item, place));
      return held && (held === item || describe(held) === describe(item)) ? held : item;
    });
  }
}

/** All that the record says. What it mentions again is left out, because an event and its title hold each other. */
function describe(item: object): string {
  const mentioned = new Set<unknown>();
  return JSON.stringify(item, (_name, value: unknown) => {
    if (typeof value !== 'object' || value === null) return value;
    if (mentioned.has(value)) return undefined;
    mentioned.add(value);
    return value;
  });
}
