import {
  createNavigationContainerRef,
  NavigationContainerRefContext,
  NavigationRouteContext,
} from '@react-navigation/core';
import type { PropsWithChildren } from 'react';

const navigation = createNavigationContainerRef();

interface Props extends PropsWithChildren {
  /** With which the screen was opened. */
  readonly params?: object;
}

/** For a screen's hooks that ask for a navigation object and open nothing. */
export function NavigationStage({ params, children }: Props) {
  return (
    <NavigationContainerRefContext value={navigation}>
      <NavigationRouteContext value={{ key: 'tested', name: 'tested', params }}>{children}</NavigationRouteContext>
    </NavigationContainerRefContext>
  );
}
