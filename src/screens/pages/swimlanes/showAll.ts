import { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import { isContinueWatchingComponent, isWatchListComponent } from '../../../cms/swimlaneHelpers';
import { AppRoutes } from '../../../core/AppRoutes';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { getDefaultLimit } from './contentLimits';

const { ContinueWatching, MediaGrid, SportEventGrid, WatchList } = AppRoutes;

/** From the most general to the most special. */
const FULL_LISTS = [MediaGrid, SportEventGrid, WatchList, ContinueWatching] as const;

type FullList = (typeof FULL_LISTS)[number];

export type GetLimit = (component: Component) => number;

export interface ShowAllAction {
  readonly name: 'showAll';
  readonly label: string;
  /** Opens the full list. */
  onPress(): void;
}

/** A row shows at most `getLimit` items, and then the action of the limit that applies to it. */
export interface VisibilityLimit extends ShowAllAction {
  readonly getLimit: GetLimit;
  shouldApply(): boolean;
  /** Also for a row that has fewer items than its limit. */
  readonly alwaysShowAction?: boolean;
}

/** What the screen that makes an action lends to it. */
export interface ShowAllContext {
  readonly navigation: Pick<AppNavigation, 'navigate'>;
  readonly label: string;
}

export function createShowAllAction(context: ShowAllContext, component: Component): ShowAllAction {
  return createAction(context, component, findSpecialLists(component).pop() ?? MediaGrid);
}

export function createVisibilityLimits(
  context: ShowAllContext,
  component: Component,
  getLimit: GetLimit = getDefaultLimit,
): VisibilityLimit[] {
  const special = findSpecialLists(component);
  return FULL_LISTS.map((list) => ({
    ...createAction(context, component, list),
    getLimit,
    shouldApply: () => (list === MediaGrid ? special.length === 0 : special.includes(list)),
    ...(list === ContinueWatching && { alwaysShowAction: true }),
  }));
}

/** A row of sports may show one of the profile's lists too, which then comes last. */
function findSpecialLists(component: Component): FullList[] {
  const lists: FullList[] = [];
  if (component.type === ComponentType.SwimlaneSports) lists.push(SportEventGrid);
  if (isWatchListComponent(component)) lists.push(WatchList);
  if (isContinueWatchingComponent(component)) lists.push(ContinueWatching);
  return lists;
}

function createAction({ navigation, label }: ShowAllContext, component: Component, list: FullList): ShowAllAction {
  const onPress = () =>
    list === MediaGrid || list === SportEventGrid
      ? navigation.navigate(list, { component })
      : navigation.navigate(list);
  return { name: 'showAll', label, onPress };
}
