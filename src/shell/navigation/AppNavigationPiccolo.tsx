import { BaseNavigationContainer } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { useNavigationScreens } from '../../ui/frame/menu/navigationScreens';
import { AppNavigationContextProvider } from '../../ui/frame/navigation/AppNavigationContext';
import type { AppNavigationProps } from './AppNavigationProps';
import { navigationRef } from './navigationRef';
import { StackNavigator } from './StackNavigator';
import { findInitialRoute, Tabs } from './TabNavigator';

/** The tabs of the operator's menu above its bar. */
export function AppNavigationPiccolo({ menu, onNavigationPress, ...options }: AppNavigationProps) {
  const { screens } = useNavigationScreens(menu, options);
  return (
    <AppNavigationContextProvider onNavigationPress={onNavigationPress}>
      <BaseNavigationContainer ref={navigationRef}>
        <Tabs.Navigator initialRouteName={findInitialRoute(screens)} renderFrame={(tabs: ReactNode) => tabs}>
          {screens.map(({ appRoute, screenType = appRoute, initialParams }) => (
            <Tabs.Screen key={appRoute} name={appRoute} initialParams={initialParams}>
              {() => <StackNavigator rootRoute={screenType} screens={screens} initialParams={initialParams} />}
            </Tabs.Screen>
          ))}
        </Tabs.Navigator>
      </BaseNavigationContainer>
    </AppNavigationContextProvider>
  );
}
