import type { NavigationContainerRef, ParamListBase } from '@react-navigation/core';
import { BaseNavigationContainer } from '@react-navigation/core';
import { useEffect, useRef } from 'react';
import { BrowserHistory } from './BrowserHistory';
import { MainStack } from './MainStack';

export function AppNavigationPiccolo() {
  const container = useRef<NavigationContainerRef<ParamListBase>>(null);
  useEffect(() => (container.current ? new BrowserHistory(container.current).start() : undefined), []);
  return (
    <BaseNavigationContainer ref={container}>
      <MainStack />
    </BaseNavigationContainer>
  );
}
