import { requiresSwimlaneDynamicTitle } from '../../cms/filterRules';
import type { Component } from '../../cms/Page';
import type { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import { isMobile } from '../../platform/flags';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { findFirstFilter } from '../pages/stack/rowKinds';
import { CatalogueScreen, getContentTop } from './CatalogueScreen';
import { MediaGrid } from './MediaGrid';
import { VodCategoryScreen } from './VodCategoryScreen';

/** All of the list of which a row has shown the beginning, or the category of a virtual channel. */
export function MediaGridScreen() {
  const params = useRouteParams<AppRoutes.MediaGrid>();
  return 'component' in params ? <WholeList component={params.component} /> : <VodCategoryScreen />;
}

function WholeList({ component }: { readonly component: Component }) {
  const filter = findFirstFilter(component);
  const ownTitle = filter && requiresSwimlaneDynamicTitle(filter) && mw.catalog.getSwimlaneDynamicTitle(filter);
  const { onMediaPress, popup } = useMediaPress();
  return (
    <CatalogueScreen testID="screen_media_grid" title={ownTitle || component.title}>
      <MediaGrid
        component={component}
        top={getContentTop(false)}
        hasQueryParameters={isMobile}
        onMediaPress={onMediaPress}
      />
      {popup}
    </CatalogueScreen>
  );
}
