import type { Menu } from '../../../cms/Menu';
import { createDelegatedPromise } from '../../../core/cancellation';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { createDataFetcherFactoryFromPromise } from '../../../ui/foundation/paging/createDataFetcherFactoryFromPromise';
import type { DataFetcherFactory } from '../../../ui/foundation/paging/DataSource';
import type { MenuRowOptions } from './fetchMenuEntries';
import { fetchMenuEntries, findMenuSlug } from './fetchMenuEntries';

/** A row's entries, fetched once for each menu slug. An answer for a former slug, or a row that is gone, is dropped. */
export function useCMSMenuDataFetcherFactory(options: MenuRowOptions): DataFetcherFactory<Menu> {
  const { factory, delegate } = useLazyMemo(() => {
    const { promise, delegate } = createDelegatedPromise<Menu[]>();
    return { factory: createDataFetcherFactoryFromPromise(promise), delegate };
  }, [findMenuSlug(options.component)]);

  useLazyEffect(() => {
    let isWanted = true;
    // One that fails is empty.
    void fetchMenuEntries(options)
      .catch(() => [])
      .then((entries) => isWanted && delegate.resolve(entries));
    return () => {
      isWanted = false;
    };
  }, [delegate]);
  return factory;
}
