/*
 * Drains a menu row's paged source into a single list and reports whether that is still going on.
 * The request hangs on the factory, which stays the same until the menu slug changes, so new
 * options alone fetch nothing.
 */
import type { Menu } from '../../../cms/Menu';
import { Log } from '../../../core/log';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import type { MenuRowOptions } from './fetchMenuEntries';
import { useCMSMenuDataFetcherFactory } from './useCMSMenuDataFetcherFactory';

/**
 * Shared, so that the list keeps its identity from render to render while there is no data.
 */
const NO_ITEMS: readonly Menu[] = [];

/** All entries at once, for a grid that shows every one. */
export function useCMSMenuItems(options: MenuRowOptions): { fetching: boolean; items: readonly Menu[] } {
  const factory = useCMSMenuDataFetcherFactory(options);
  const { isLoading, data = NO_ITEMS } = useAsyncRequest(
    () =>
      fetchWholeGeneratorContent(factory()).catch((error: unknown) => {
        // The error ends here: the request then succeeds with an empty list.
        Log.error(options.tag, 'Failed to fetch the menu items - got error', error);
        return NO_ITEMS;
      }),
    [factory],
  );
  return { fetching: isLoading, items: data };
}
