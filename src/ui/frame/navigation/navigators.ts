import type { NavigationAction } from '@react-navigation/core';
import { CommonActions } from '@react-navigation/core';
import { extractRouteName } from '../../foundation/navigation/useFilteredRoutes';

/** A navigation object, or the container of all navigators. */
export interface Dispatcher {
  dispatch(action: NavigationAction): void;
}

interface NavigatorState {
  readonly key: string;
  readonly routeNames: readonly string[];
  readonly routes: readonly { readonly name: string }[];
}

/** What tells where a screen stands among the navigators. */
export interface NavigatorNode extends Dispatcher {
  getParent(): NavigatorNode | undefined;
  getState(): NavigatorState | undefined;
}

/** For a name that is known only at run time. A route of that name which is open already takes the parameters. */
export function navigateDynamic(navigation: Dispatcher, name: string, params: object = {}): void {
  navigation.dispatch(CommonActions.navigate(name, params, { pop: true }));
}

/** Whether one of the navigators around a screen can open it. */
export function includesRoute(navigation: NavigatorNode, route: string): boolean {
  for (let node: NavigatorNode | undefined = navigation; node; node = node.getParent()) {
    if (node.getState()?.routeNames.includes(route)) return true;
  }
  return false;
}

export function rootNavigatorIncludesRoute(navigation: NavigatorNode, route: string): boolean {
  return findRootRoute(navigation, route) !== undefined;
}

/** The tab of that screen. Where the menu has several items for one screen, it is the first. */
export function findRootRoute(navigation: NavigatorNode, route: string): string | undefined {
  const routeNames = findRoot(navigation).getState()?.routeNames ?? [];
  return routeNames.find((name) => extractRouteName(name) === route);
}

export function findRoot(navigation: NavigatorNode): NavigatorNode {
  let root = navigation;
  for (let parent = root.getParent(); parent; parent = root.getParent()) root = parent;
  return root;
}
