import { useMemo } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import type { VodCategoryParams } from '../../ui/frame/navigation/AppRouteParams';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import type { Row } from '../../ui/kit/rows/Row';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { PageContent } from '../pages/stack/PageContent';
import { CatalogueScreen, getContentTop } from './CatalogueScreen';
import { PageRows } from './PageRows';
import { useSubcategoryRow } from './useSubcategoryRow';
import { useVodCategory } from './useVodCategory';

const NO_PARAMS: VodCategoryParams = {};

/** The first screen of the on-demand catalogue. */
export function VodScreen() {
  return <VodCategoryScreen isTab />;
}

/** A category: its subcategories, and below them the rows of its page or one grid. */
export function VodCategoryScreen({ isTab = false }: { readonly isTab?: boolean }) {
  const params = useRouteParams<AppRoutes.VodCategory>() ?? NO_PARAMS;
  const { onMediaPress, popup } = useMediaPress();
  const { category, page } = useVodCategory(params, { onMediaPress });
  const subcategories = useSubcategoryRow(category?.children);
  const rows = useMemo((): readonly Row[] => [...subcategories, ...page.rows], [subcategories, page.rows]);

  return (
    <CatalogueScreen testID="screen_vod" title={category?.label ?? params.title ?? params.screenTitle} isTab={isTab}>
      <PageContent page={page}>
        <PageRows rows={rows} {...page.rowListeners} top={getContentTop(isTab)} />
      </PageContent>
      {popup}
    </CatalogueScreen>
  );
}
