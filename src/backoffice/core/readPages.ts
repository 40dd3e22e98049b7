import type { Pages } from '../../core/pages';

interface Range {
  readonly pageSize: number;
  /** Counted from 0. */
  readonly pageNumber?: number;
  /** 0 is none. */
  readonly limit?: number;
}

interface Part {
  readonly offset: number;
  readonly pageSize: number;
}

interface Answered<Item> {
  readonly items: Item[];
  /** Before any of them was left out. */
  readonly count: number;
}

/** A page that can't be had rejects, so that no cache keeps it as the end of the list. */
export async function* readPages<Item>(
  { pageSize, pageNumber = 0, limit }: Range,
  fetch: (part: Part) => Promise<Answered<Item>>,
): Pages<Item> {
  const end = limit || Number.POSITIVE_INFINITY;
  for (let offset = Math.max(pageNumber, 0) * pageSize; offset < end; offset += pageSize) {
    const size = Math.min(pageSize, end - offset);
    const { items, count } = await fetch({ offset, pageSize: size });
    if (count < size || offset + size >= end) return items;
    yield items;
  }
  return [];
}
