import { ComponentType } from '../../cms/componentTypes';
import { mw } from '../../core/mw';
import { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { useLazyMemo } from '../../ui/foundation/hooks/useLazyMemo';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import type { VodCategoryParams } from '../../ui/frame/navigation/AppRouteParams';
import { PageStack } from '../pages/stack/PageStack';
import type { StackHandlers } from '../pages/stack/useStackedRows';
import { useStackedRows } from '../pages/stack/useStackedRows';
import { PageRows } from './PageRows';
import type { VodCategory } from './vodCategory';
import { fetchVodCategory } from './vodCategory';

const UNSUPPORTED_BANNERS = [ComponentType.HeroBanner, ComponentType.DynamicBanner];

/** A category and its page, which are asked for together. */
export function useVodCategory(params: VodCategoryParams, handlers: StackHandlers) {
  const { stack, latest } = useLazyMemo(
    () => createCategoryStack(params),
    // A link from outside may bring the screen another category.
    [params.menuSlug, params.folder, params.link?.slug, params.filter, params.softlink],
  );
  // A profile that may see less must lose the subcategories for adults, and one that may see more gets them.
  const onLocksChanged = (status: PCChangeStatus) => {
    if (status !== PCChangeStatus.NeedChange) return;
    latest.category = undefined;
    stack.restart();
  };
  useServiceListener(CatalogEvent.PCSettingsChanged, onLocksChanged, () => mw.catalog);
  const page = useStackedRows(stack, handlers);
  return { category: latest.category, page };
}

function createCategoryStack(params: VodCategoryParams) {
  /** Drawn with the page that comes with it. */
  const latest: { category?: VodCategory } = {};
  const stack = new PageStack({
    tag: 'VodScreen',
    drawsGrids: true,
    slug: params.menuSlug ?? params.folder ?? params.softlink?.id ?? '',
    getUnsupportedPromotionalBannerTypes: () => UNSUPPORTED_BANNERS,
    async fetchPage() {
      // What most categories show, and needed at the same time as their page.
      void PageRows.preload();
      latest.category = await fetchVodCategory(params);
      return latest.category.page;
    },
  });
  return { stack, latest };
}
