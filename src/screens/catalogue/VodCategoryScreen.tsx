import { useMemo } from 'react';
import { isComponentFilterBased } from '../../cms/componentKinds';
import type { AppRoutes } from '../../core/AppRoutes';
import type { VodCategoryParams } from '../../ui/frame/navigation/AppRouteParams';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { StandaloneSwimlane } from '../../ui/kit/rows/StandaloneSwimlane';
import { useBrowseTheme } from '../browse/browseTheme';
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
  const { status, banners, isSettled, rowListeners } = page;
  const subcategories = useSubcategoryRow(category?.children, subcategoryPress.onSubcategoryPress);
  const rows = useMemo(() => (subcategories ? [subcategories, ...page.rows] : page.rows), [subcategories, page.rows]);
  const isBelowMenu = isTab || banners.length > 0;
  // They are the first of the rows, and a grid of menu tiles shows them itself.
  const isStripAmongItems =
    status.kind === 'rows' || (status.kind === 'grid' && !isComponentFilterBased(status.component));
  const theme = useBrowseTheme();
  const strip = isStripAmongItems ? undefined : subcategories;

  return (
    <CatalogueScreen
      testID="screen_vod"
      title={category?.label ?? params.title ?? params.screenTitle}
      isBelowMenu={isBelowMenu}
      ownsMenu={isBelowMenu && status.kind === 'rows'}
    >
      {strip && (
        <div style={theme}>
          <StandaloneSwimlane row={strip} />
        </div>
      )}
      <PageContent page={page}>
        {status.kind === 'grid' ? (
          <MediaGrid
            component={status.component}
            top={getContentTop(isBelowMenu) + (strip?.height ?? 0)}
            hasQueryParameters={!strip}
            onMediaPress={onMediaPress}
          />
        ) : (
          <PageRows {...rowListeners} rows={rows} banners={banners} hasItems={isSettled} isBelowMenu={isBelowMenu} />
        )}
      </PageContent>
      {popup}
      {subcategoryPress.popup}
    </CatalogueScreen>
  );
}
