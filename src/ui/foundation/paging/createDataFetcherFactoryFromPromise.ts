import { createAsyncIteratorFromPromise } from '../../../core/pages';
import type { DataFetcherFactory } from './DataSource';

/** Each of its lists is one page: the promised items. */
export function createDataFetcherFactoryFromPromise<Item>(items: Promise<readonly Item[]>): DataFetcherFactory<Item> {
  return () => createAsyncIteratorFromPromise(items);
}
