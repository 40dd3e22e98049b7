import {
  createNavigationContainerRef,
  NavigationContainerRefContext,
  NavigationRouteContext,
} from '@react-navigation/core';
import type { PropsWithChildren } from 'react';

const navigation = createNavigationContainerRef();

interface Props extends PropsWithChildren {
  /** With which the screen was opened. Without them there is no route, so that navigators can be tested here too. */
  readonly params?: object;
}

/** For a screen's hooks that ask for a navigation object and open nothing. */
export function NavigationStage({ params, children }: Props) {
  const route = params && { key: 'tested', name: 'tested', params };
  return (
    <NavigationContainerRefContext value={navigation}>
      <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
    </NavigationContainerRefContext>
  );
}
