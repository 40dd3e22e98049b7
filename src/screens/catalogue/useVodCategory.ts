import { useState } from 'react';
import { ComponentType } from '../../cms/componentTypes';
import { useLazyMemo } from '../../ui/foundation/hooks/useLazyMemo';
import type { VodCategoryParams } from '../../ui/frame/navigation/AppRouteParams';
import { PageStack } from '../pages/stack/PageStack';
import type { StackHandlers } from '../pages/stack/usePageStack';
import { useStackedRows } from '../pages/stack/usePageStack';
import { PageRows } from './PageRows';
import type { VodCategory } from './vodCategory';
import { fetchVodCategory } from './vodCategory';

const UNSUPPORTED_BANNERS = [ComponentType.HeroBanner, ComponentType.DynamicBanner];

/** A category and its page, which are asked for together. */
export function useVodCategory(params: VodCategoryParams, handlers: StackHandlers) {
  const [category, setCategory] = useState<VodCategory>();
  const stack = useLazyMemo(
    () =>
      new PageStack({
        tag: 'VodScreen',
        drawsGrids: true,
        slug: params.menuSlug ?? params.folder ?? '',
        getUnsupportedPromotionalBannerTypes: () => UNSUPPORTED_BANNERS,
        async fetchPage() {
          // What most categories show, and needed at the same time as their page.
          void PageRows.preload();
          const fetched = await fetchVodCategory(params);
          setCategory(fetched);
          return fetched.page;
        },
      }),
    // A link from outside may bring the screen another category.
    [params.menuSlug, params.folder, params.link?.slug],
  );
  return { category, page: useStackedRows(stack, handlers) };
}
