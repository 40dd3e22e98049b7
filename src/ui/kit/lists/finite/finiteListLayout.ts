import { withinBoundaries } from '../../../../core/numbers';
import type { FiniteListItem, FiniteListProps, ItemLayout } from './finiteListProps';
import { idOf, ListMode, ScrollMode } from './finiteListProps';

export interface Entry<Item> {
  /** Stays with an item that moves to another place. */
  readonly key: string;
  /** Missing in a placeholder. */
  readonly data?: Item;
  readonly layout: ItemLayout;
  readonly mainAxisPosition: number;
  readonly mainAxisEnd: number;
}

function isSameEntry<Item>(one: Entry<Item>, other: Entry<Item>): boolean {
  return (
    one.data === other.data &&
    one.key === other.key &&
    one.mainAxisPosition === other.mainAxisPosition &&
    (['width', 'height', 'top', 'left'] as const).every((name) => one.layout[name] === other.layout[name])
  );
}

/** An entry that comes out as before stays the same record, so that a further page renders none of the former. */
export function layOutEntries<Item extends FiniteListItem>(
  items: readonly (Item | undefined)[],
  { getItemLayout, horizontal }: Pick<FiniteListProps<Item>, 'getItemLayout' | 'horizontal'>,
  formerEntries: readonly Entry<Item>[],
): Entry<Item>[] {
  let mainAxisEnd = 0;
  const counts = new Map<string, number>();
  return items.map((data, index) => {
    const name = `${typeof data} ${idOf(data)}`;
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    const layout = getItemLayout(data);
    const mainAxisPosition = mainAxisEnd;
    mainAxisEnd += horizontal ? layout.width : layout.height;
    const entry = { key: `${count} ${name}`, data, layout, mainAxisPosition, mainAxisEnd };
    const former = formerEntries[index];
    return former && isSameEntry(former, entry) ? former : entry;
  });
}

export interface Scroll {
  /** How far the content has moved towards the list's start. Negative while the first item stands further in. */
  readonly offset: number;
  readonly viewLength: number;
  readonly contentLength: number;
}

type Placement = Pick<FiniteListProps<FiniteListItem>, 'fixedFocusPosition' | 'scrollMode' | 'listMode'>;

/** The offset at which the list shows this entry as the focused one. */
export function getOffsetFor(
  { mainAxisPosition: start, mainAxisEnd: end }: Pick<Entry<unknown>, 'mainAxisPosition' | 'mainAxisEnd'>,
  { offset, viewLength, contentLength }: Scroll,
  { fixedFocusPosition, scrollMode, listMode }: Placement,
): number {
  const withinContent = (wanted: number) => withinBoundaries(0, contentLength - viewLength, wanted);
  if (scrollMode === ScrollMode.Page) {
    const margin = fixedFocusPosition ?? 0;
    if (end + margin > offset + viewLength) return withinContent(start - margin);
    return withinContent(start - margin < offset ? end + margin - viewLength : offset);
  }
  if (fixedFocusPosition !== undefined) return start - fixedFocusPosition;
  return listMode === ListMode.Carousel ? Math.round((start + end - viewLength) / 2) : withinContent(start);
}
