// @vitest-environment jsdom
import { BaseNavigationContainer, StackActions } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, render } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { openSignIn } from '../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../ui/frame/navigation/useNavigation';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { registerScreens } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { navigationRef } from './navigationRef';
import { StackNavigator } from './StackNavigator';
import { Tabs } from './TabNavigator';

const { Credentials, Registration, Welcome } = AppRoutes;

it.each([
  { tabs: [Welcome], opened: [Registration] },
  { tabs: [Welcome], opened: [Credentials, Registration] },
  { tabs: [Welcome, Credentials], opened: [Registration] },
  { tabs: [Welcome, Credentials, Registration], opened: [] },
])('Back from the sign-in form never returns to the registration (case %#)', async ({ tabs, opened }) => {
  bindFakePlatform();
  bindServices({ system: serviceWith({}) });
  let registration: AppNavigation | undefined;
  const page = zorvanLazy(async () => () => null);
  const registrationPage = zorvanLazy(async () => () => {
    registration = useNavigation();
    return null;
  });
  await Promise.all([page.preload(), registrationPage.preload()]);
  registerScreens({ [Credentials]: page, [Welcome]: page, [Registration]: registrationPage });
  render(
    <BaseNavigationContainer ref={navigationRef}>
      <Tabs.Navigator renderFrame={(screens: ReactNode) => screens}>
        {tabs.map((tab) => (
          <Tabs.Screen key={tab} name={tab}>
            {() => <StackNavigator rootRoute={tab} screens={[]} />}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
    </BaseNavigationContainer>,
  );
  for (const route of opened) act(() => navigationRef.dispatch(StackActions.push(route)));
  if (opened.length === 0) act(() => navigationRef.navigate(Registration));

  act(() => registration && openSignIn(registration));
  expect(navigationRef.getCurrentRoute()?.name).toBe(Credentials);
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe(Welcome);
});
