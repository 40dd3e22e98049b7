import { BaseNavigationContainer } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { memo } from 'react';
import { useNavigationScreens } from '../../ui/frame/menu/navigationScreens';
import { AppNavigationContextProvider } from '../../ui/frame/navigation/AppNavigationContext';
import type { TabBarProps } from '../../ui/kit/menus/tabBarProps';
import { useLinkedState } from '../linking/useLinkedState';
import type { AppNavigationProps } from './AppNavigationProps';
import { navigationRef } from './navigationRef';
import { reportDeadEnd } from './reportDeadEnd';
import { StackNavigator } from './StackNavigator';
import { findInitialRoute, Tabs } from './TabNavigator';
import { STBNavigationView } from './topMenu/STBNavigationView';
import { useMenuPress } from './useMenuPress';

/** The tabs of the operator's menu below its bar. */
export const AppNavigationGrosso = memo(function AppNavigationGrosso({
  menu,
  onNavigationPress,
  ...options
}: AppNavigationProps) {
  const { items, screens } = useNavigationScreens(menu, options);
  const onPress = useMenuPress(screens, onNavigationPress);
  const renderFrame = (tabs: ReactNode, bar: TabBarProps) => (
    <STBNavigationView {...bar} menu={menu} items={items} screens={screens}>
      {tabs}
    </STBNavigationView>
  );
  return (
    <AppNavigationContextProvider onNavigationPress={onPress}>
      <BaseNavigationContainer
        ref={navigationRef}
        initialState={useLinkedState(screens)}
        onUnhandledAction={reportDeadEnd}
      >
        <Tabs.Navigator initialRouteName={findInitialRoute(screens)} renderFrame={renderFrame}>
          {screens.map(({ appRoute, screenType = appRoute, initialParams }) => (
            <Tabs.Screen key={appRoute} name={appRoute} initialParams={initialParams}>
              {() => <StackNavigator rootRoute={screenType} screens={screens} initialParams={initialParams} />}
            </Tabs.Screen>
          ))}
        </Tabs.Navigator>
      </BaseNavigationContainer>
    </AppNavigationContextProvider>
  );
});
