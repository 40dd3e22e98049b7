import { EventEmitter } from '../../../../core/EventEmitter';
import { DataSource } from '../../../foundation/paging/DataSource';
import type { Entry } from './finiteListLayout';
import { getOffsetFor, layOutEntries } from './finiteListLayout';
import type { FiniteListItem, FiniteListProps } from './finiteListProps';
import { idOf, ListMode, ScrollMode } from './finiteListProps';

export type Step = 1 | -1;

const DEFAULT_ITEMS_PER_PAGE = 10;

/** Knows a finite list's entries, which of them is focused, and how far they are scrolled. */
export class FiniteListController<Item extends FiniteListItem> {
  private readonly events = new EventEmitter<{ changed: [isAnimated: boolean]; [entryIndex: number]: [] }>();
  entries: readonly Entry<Item>[] = [];
  focusedIndex = 0;
  offset = 0;
  viewLength = 0;
  private hasFocus = false;
  private shownIndex?: number;
  private source?: DataSource<Item>;
  private shownItems: readonly Item[] = [];
  /** Stands for the search that is under way. The entries stay as they are until it ends. */
  private search?: object;
  private isFetchingAhead = false;
  private announcedSource?: DataSource<Item>;
  private reportedId?: string | number;

  constructor(private readonly getProps: () => FiniteListProps<Item>) {}

  readonly subscribe = (listener: (isAnimated: boolean) => void) => this.events.on('changed', listener);

  /** Hears only when the entry gets or loses the focus, so that a key costs the same however many are mounted. */
  readonly watchEntry = (index: number, listener: () => void) => this.events.on(index, listener);

  showsFocus(index: number): boolean {
    return index === this.shownIndex;
  }

  get focusedItem(): Item | undefined {
    return this.entries[this.focusedIndex]?.data;
  }

  /** Reads the present factory from its start. The former items stay until the new ones reach as far as the focus. */
  load(): void {
    const { dataFetcherFactory, debugName } = this.getProps();
    this.source?.dispose();
    // By their places, because an entry may come more than once.
    const getKey = (_item: Item, place: number) => place;
    this.source = new DataSource({ tag: debugName, dataFetcherFactory, getKey }, () => this.resume());
    this.resume();
  }

  dispose(): void {
    this.source?.dispose();
    this.source = undefined;
    this.search = undefined;
  }

  setViewLength(length: number): void {
    // A covered screen measures nothing.
    if (length === 0 || length === this.viewLength) return;
    this.viewLength = length;
    this.focus(this.focusedIndex, false);
  }

  setHasFocus(hasFocus: boolean): void {
    this.hasFocus = hasFocus;
    this.tellOfChange(false);
  }

  /** After a change of the props that place the entries. */
  layOut(): void {
    this.show(this.shownItems, this.focusedIndex);
  }

  /** Answers false at an end of the list. A held key neither slides nor wraps around. */
  move(step: Step, isRepeat = false): boolean {
    const index = this.findFocusable(this.focusedIndex + step, step) ?? (isRepeat ? undefined : this.findWrapped(step));
    if (index === undefined) return false;
    this.focus(index, !isRepeat);
    return true;
  }

  /** Where a press on the arrow at that end leads: to the next item, or to the first one of the next page. */
  findArrowTarget(step: Step): number | undefined {
    if (this.focusedItem === undefined) return undefined;
    let index = this.findFocusable(this.focusedIndex + step, step);
    if (this.getProps().scrollMode !== ScrollMode.Page) return index;
    while (index !== undefined && this.getOffset(index) === this.offset) index = this.findFocusable(index + step, step);
    return index;
  }

  isFocusable(index: number): boolean {
    const entry = this.entries[index];
    return entry !== undefined && (entry.data === undefined || this.getProps().isItemFocusable?.(entry.data) !== false);
  }

  focus(index: number, isAnimated = true): void {
    this.focusedIndex = index;
    this.offset = this.getOffset(index);
    this.tellOfChange(isAnimated);
    this.report();
    void this.fetchAhead();
  }

  moveToSelected(): void {
    const { isItemSelected } = this.getProps();
    if (!isItemSelected || !this.source) return;
    if (this.focusedItem !== undefined && isItemSelected(this.focusedItem)) return;
    const index = this.findSelected(this.shownItems);
    if (index >= 0) this.focus(index);
    else void this.openAtSelected();
  }

  private tellOfChange(isAnimated: boolean): void {
    const formerIndex = this.shownIndex;
    this.shownIndex = this.hasFocus ? this.focusedIndex : undefined;
    this.events.notify('changed', isAnimated);
    if (this.shownIndex === formerIndex) return;
    for (const index of [formerIndex, this.shownIndex]) if (index !== undefined) this.events.notify(index);
  }

  private resume(): void {
    if (this.shownItems.length === 0) void this.openAtSelected();
    else void this.replaceItems();
  }

  private async openAtSelected(): Promise<void> {
    const { isItemSelected } = this.getProps();
    const searching = this.fetchUntil((items) => (isItemSelected ? this.findSelected(items) >= 0 : items.length > 0));
    if (this.search) this.show([], 0);
    const items = await searching;
    if (items) this.show(items, Math.max(0, this.findSelected(items)));
  }

  private async replaceItems(): Promise<void> {
    const items = await this.fetchUntil(({ length }) => length > this.focusedIndex);
    if (!items) return;
    const isFocused = (item?: Item) => idOf(item) === idOf(this.focusedItem);
    const index = isFocused(items[this.focusedIndex]) ? this.focusedIndex : items.findIndex(isFocused);
    // A source that fails takes nothing away.
    if (items.length <= this.focusedIndex && !this.source?.isFinished) this.layOut();
    else this.show(items, index < 0 ? this.focusedIndex : index);
  }

  /** Answers nothing if another search has begun meanwhile, or the list is gone. */
  private async fetchUntil(isEnough: (items: readonly Item[]) => boolean): Promise<readonly Item[] | undefined> {
    const { source } = this;
    if (!source) return undefined;
    const search = {};
    this.search = search;
    while (source.hasMore && !isEnough(source.items)) {
      await source.fetchPage();
      if (search !== this.search) return undefined;
    }
    this.search = undefined;
    return source.items;
  }

  /** Keeps a page of items, and at least the view's length, in stock beyond the focus. */
  private async fetchAhead(): Promise<void> {
    const { source } = this;
    const firstPlaceholder = this.entries[this.shownItems.length];
    if (!source?.hasMore || !firstPlaceholder || this.search || this.isFetchingAhead) return;
    const isStocked =
      this.shownItems.length - this.focusedIndex > this.itemsPerPage &&
      firstPlaceholder.mainAxisPosition > this.offset + this.viewLength;
    if (isStocked) return;

    this.isFetchingAhead = true;
    await source.fetchPage();
    this.isFetchingAhead = false;
    if (source === this.source && !this.search) this.show(source.items, this.focusedIndex);
    else void this.fetchAhead();
  }

  private show(items: readonly Item[], wantedIndex: number): void {
    const placeholders = new Array<undefined>(this.source?.hasMore ? this.itemsPerPage : 0).fill(undefined);
    this.shownItems = items;
    this.entries = layOutEntries([...items, ...placeholders], this.getProps(), this.entries);
    const index = this.findFocusable(wantedIndex, 1) ?? this.findFocusable(this.entries.length - 1, -1) ?? 0;
    this.focus(index, false);
  }

  private report(): void {
    const item = this.focusedItem;
    if (item === undefined) return;
    const { onDataAvailable, onFocusChange } = this.getProps();
    if (this.announcedSource !== this.source && this.shownItems === this.source?.items) {
      this.announcedSource = this.source;
      onDataAvailable?.(item);
    }
    if (idOf(item) === this.reportedId) return;
    this.reportedId = idOf(item);
    onFocusChange?.(item);
  }

  private get itemsPerPage(): number {
    return this.getProps().itemsPerPage ?? DEFAULT_ITEMS_PER_PAGE;
  }

  private getOffset(index: number): number {
    const { entries, offset, viewLength } = this;
    const entry = entries[index];
    const contentLength = entries[entries.length - 1]?.mainAxisEnd ?? 0;
    return entry && viewLength > 0 ? getOffsetFor(entry, { offset, viewLength, contentLength }, this.getProps()) : 0;
  }

  private findFocusable(from: number, step: Step): number | undefined {
    for (let index = from; this.entries[index]; index += step) {
      if (this.isFocusable(index)) return index;
    }
    return undefined;
  }

  private findWrapped(step: Step): number | undefined {
    const { listMode, wrapAround = listMode === ListMode.Carousel } = this.getProps();
    if (!wrapAround || !this.source?.isFinished) return undefined;
    return this.findFocusable(step > 0 ? 0 : this.entries.length - 1, step);
  }

  private findSelected(items: readonly Item[]): number {
    const { isItemSelected, isItemFocusable } = this.getProps();
    return items.findIndex((item) => isItemFocusable?.(item) !== false && isItemSelected?.(item));
  }
}
