export interface Selectable {
  readonly id: string;
}

/**
 * What is selected in a list that may arrive page by page: the items picked one by one, or, after `selectAll`,
 * everything but the items deselected since. Items are known by their id, so that it outlasts a refresh of the list.
 * To keep it as a component's state, change a `clone`.
 */
export class Selection<Item extends Selectable> {
  private isAllMode = false;
  /** The items whose state is not that of the rest. */
  private exceptions = new Map<string, Item>();

  /** What can't be selected stays out of it, also when all are selected. */
  constructor(readonly canSelect: (item: Item) => boolean = () => true) {}

  clone(): Selection<Item> {
    const copy = new Selection<Item>(this.canSelect);
    copy.isAllMode = this.isAllMode;
    copy.exceptions = new Map(this.exceptions);
    return copy;
  }

  select(item: Item, selected: boolean): this {
    if (selected === this.isAllMode) this.exceptions.delete(item.id);
    else this.exceptions.set(item.id, item);
    return this;
  }

  selectAll(selected: boolean): this {
    this.isAllMode = selected;
    this.exceptions.clear();
    return this;
  }

  isSelected(item: Item): boolean {
    return this.isAllMode !== this.exceptions.has(item.id) && this.canSelect(item);
  }

  /** Since `selectAll(true)`, whatever was deselected afterwards. */
  areAllSelected(): boolean {
    return this.isAllMode;
  }

  /** Those picked one by one. When `areAllSelected`, use `filterDeselectedItems`. */
  getSelectedItems(): Item[] {
    return this.isAllMode ? [] : this.filterDeselectedItems([...this.exceptions.values()]);
  }

  filterDeselectedItems(items: readonly Item[]): Item[] {
    return items.filter((item) => this.isSelected(item));
  }

  /** It needs the list, because "all" is no number. */
  getSelectedSize(items: readonly Item[]): number {
    return this.isAllMode ? this.filterDeselectedItems(items).length : this.getSelectedItems().length;
  }
}

/** Items that are not loaded yet count as selected only through `selectAll`. */
export function hasAll<Item extends Selectable>(
  selection: Selection<Item>,
  items: readonly Item[],
  hasMoreItems = false,
): boolean {
  const selectable = items.filter(selection.canSelect);
  const coversTheRest = hasMoreItems ? selection.areAllSelected() : selectable.length > 0;
  return coversTheRest && selectable.every((item) => selection.isSelected(item));
}

export function hasNone<Item extends Selectable>(
  selection: Selection<Item>,
  items: readonly Item[],
  hasMoreItems = false,
): boolean {
  // What was picked and isn't among the items may be on another page. Without one it has left the list.
  const mayHaveOthers = hasMoreItems && (selection.areAllSelected() || selection.getSelectedItems().length > 0);
  return !mayHaveOthers && selection.filterDeselectedItems(items).length === 0;
}
