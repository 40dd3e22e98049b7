import { NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import { useContext } from 'react';

/** Whether the screen was opened above the first one of its tab, to which Back then leads. */
export function useIsStackScreen(): boolean {
  const route = useContext(NavigationRouteContext);
  const lowest = useContext(NavigationContext)?.getState()?.routes[0];
  return lowest?.key !== route?.key;
}
