import { readList, readRecord } from '../../../core/wire';

/** The assets of a page, still as JSON. A page without `content` is an empty one. */
export function assetsOfPage(json: unknown): readonly unknown[] {
  return readList(readRecord(json, 'page').fields.content ?? [], 'page.content');
}
