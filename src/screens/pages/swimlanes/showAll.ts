import { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import { isContinueWatchingComponent, isWatchListComponent } from '../../../cms/specialRows';
import { AppRoutes } from '../../../core/AppRoutes';
import { isLiveSportEvent } from '../../../model/media/guards';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../../ui/frame/screenTable';
import type { RowAction } from '../../../ui/kit/rows/Row';
import type { BannerItem } from '../banners/bannerItem';
import { getMediaFromItemData } from '../banners/bannerItem';

/** The screen that a row leads to. */
export interface FullList {
  readonly showAll: RowAction;
  readonly showAllInHeader: RowAction;
  /** Whatever the row shows, unless that is nothing. */
  readonly isAlwaysOffered: boolean;
  /** Whether it has the item too. A row of which it would show nothing doesn't lead there. */
  readonly shows: (item: BannerItem) => boolean;
}

/** What the screen that shows a row lends to it. */
interface ShowAllContext {
  readonly navigation: Pick<AppNavigation, 'navigate'>;
  readonly label: string;
}

/** The screen that shows all of a row's list, if this build has it. */
export function findFullList({ navigation, label }: ShowAllContext, component: Component): FullList | undefined {
  const isContinueWatching = isContinueWatchingComponent(component);
  const route = isContinueWatching ? AppRoutes.ContinueWatching : findRoute(component);
  if (!findScreen(route)) return undefined;
  const onPress = () =>
    route === AppRoutes.MediaGrid || route === AppRoutes.SportEventGrid
      ? navigation.navigate(route, { component })
      : navigation.navigate(route);
  const shows = route === AppRoutes.SportEventGrid ? isLiveMatch : () => true;
  const showAll = { name: 'showAll', label, onPress };
  const showAllInHeader = { ...showAll, isInHeaderAlone: true };
  return { showAll, showAllInHeader, isAlwaysOffered: isContinueWatching, shows };
}

const isLiveMatch = (item: BannerItem) => isLiveSportEvent(getMediaFromItemData(item));

function findRoute(component: Component) {
  // A row of sports may show one of the profile's lists too.
  if (isWatchListComponent(component)) return AppRoutes.WatchList;
  return component.type === ComponentType.SwimlaneSports ? AppRoutes.SportEventGrid : AppRoutes.MediaGrid;
}
