import type { Fields } from '../../../core/lenient';
import { fieldsOf, recordsOf } from '../../../core/lenient';

/** Of a list such as `{ Titles: { Title: […] } }`, where a single item may stand without a list, and none at all too. */
export function itemsOf(json: Fields, list: string, item: string): Fields[] {
  return recordsOf(fieldsOf(json[list])[item]);
}
