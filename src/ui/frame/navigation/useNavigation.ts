import type { NavigationProp, RouteProp } from '@react-navigation/core';
import { useNavigation as useAnyNavigation, useRoute as useAnyRoute } from '@react-navigation/core';
import type { AppRouteParams } from './AppRouteParams';

export type AppNavigation = NavigationProp<AppRouteParams>;

/** A screen need not handle Back to be left: its frame goes back when no listener takes the key. */
export function useNavigation(): AppNavigation {
  return useAnyNavigation<AppNavigation>();
}

export function useRoute<Route extends keyof AppRouteParams>(): RouteProp<AppRouteParams, Route> {
  return useAnyRoute<RouteProp<AppRouteParams, Route>>();
}

export function useRouteParams<Route extends keyof AppRouteParams>(): AppRouteParams[Route] {
  return useRoute<Route>().params as AppRouteParams[Route];
}
