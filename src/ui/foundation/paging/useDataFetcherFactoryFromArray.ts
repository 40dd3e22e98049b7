import { useCallback } from 'react';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import type { DataFetcherFactory } from './DataSource';

/** The whole array is the one page. Another array gives another factory, which makes a list read its items anew. */
export function useDataFetcherFactoryFromArray<Item>(items: readonly Item[]): DataFetcherFactory<Item> {
  return useCallback(() => createAsyncIteratorFromArray(items), [items]);
}
