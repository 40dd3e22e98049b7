import { useMemo } from 'react';
import { isComponentFilterBased } from '../../cms/componentKinds';
import type { Component } from '../../cms/Page';
import type { AppRoutes } from '../../core/AppRoutes';
import type { VodCategoryParams } from '../../ui/frame/navigation/AppRouteParams';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { StandaloneSwimlane } from '../../ui/kit/rows/StandaloneSwimlane';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { PageContent } from '../pages/stack/PageContent';
import { CatalogueScreen, getContentTop } from './CatalogueScreen';
import { MediaGrid } from './MediaGrid';
import { PageRows } from './PageRows';
import { useSubcategoryPress } from './useSubcategoryPress';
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
  const subcategoryPress = useSubcategoryPress();
  const { status, banners, hasItems, rowListeners } = page;
  const subcategories = useSubcategoryRow(category?.children, subcategoryPress.onSubcategoryPress);
  const rows = useMemo(() => (subcategories ? [subcategories, ...page.rows] : page.rows), [subcategories, page.rows]);
  const isBelowMenu = isTab || banners.length > 0;

  const renderGrid = (component: Component) => {
    // A grid of menu tiles shows the subcategories itself.
    const strip = isComponentFilterBased(component) ? subcategories : undefined;
    return (
      <>
        {strip && <StandaloneSwimlane row={strip} />}
        <MediaGrid
          component={component}
          top={getContentTop(isBelowMenu) + (strip?.height ?? 0)}
          hasQueryParameters={!strip}
          onMediaPress={onMediaPress}
        />
      </>
    );
  };

  return (
    <CatalogueScreen
      testID="screen_vod"
      title={category?.label ?? params.title ?? params.screenTitle}
      isBelowMenu={isBelowMenu}
      ownsMenu={isBelowMenu && status.kind === 'rows'}
    >
      {status.kind === 'grid' ? (
        renderGrid(status.component)
      ) : (
        <PageContent page={page}>
          <PageRows {...rowListeners} rows={rows} banners={banners} hasItems={hasItems} isBelowMenu={isBelowMenu} />
        </PageContent>
      )}
      {popup}
      {subcategoryPress.popup}
    </CatalogueScreen>
  );
}
