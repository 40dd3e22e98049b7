import { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import { isContinueWatchingComponent, isWatchListComponent } from '../../../cms/swimlaneHelpers';
import { AppRoutes } from '../../../core/AppRoutes';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../../ui/frame/screenTable';
import type { RowAction } from '../../../ui/kit/rows/Row';

/** Where a row leads that doesn't show its whole list. */
export interface FullList {
  readonly showAll: RowAction;
  /** Whatever the row shows, unless that is nothing. */
  readonly isAlwaysOffered: boolean;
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
  return { showAll: { name: 'showAll', label, onPress }, isAlwaysOffered: isContinueWatching };
}

function findRoute(component: Component) {
  // A row of sports may show one of the profile's lists too.
  if (isWatchListComponent(component)) return AppRoutes.WatchList;
  return component.type === ComponentType.SwimlaneSports ? AppRoutes.SportEventGrid : AppRoutes.MediaGrid;
}
