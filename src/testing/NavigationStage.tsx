import { createNavigationContainerRef, NavigationContainerRefContext } from '@react-navigation/core';
import type { PropsWithChildren } from 'react';

const navigation = createNavigationContainerRef();

/** For a screen's hooks that ask for a navigation object and open nothing. */
export function NavigationStage({ children }: PropsWithChildren) {
  return <NavigationContainerRefContext value={navigation}>{children}</NavigationContainerRefContext>;
}
