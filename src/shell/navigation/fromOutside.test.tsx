// @vitest-environment jsdom
import { BaseNavigationContainer, StackActions } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, render } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { registerScreens } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { leaveSessionTransfer } from './fromOutside';
import { navigationRef } from './navigationRef';
import { StackNavigator } from './StackNavigator';
import { Tabs } from './TabNavigator';

const { Credentials, Welcome } = AppRoutes;
/**
 * Given as initialParams, so the form has these from the start and no navigation has to pass them.
 */
const transfer = { user_code: '1', sessionTransferEnabled: true };

// Runs leaveSessionTransfer twice on one stack, first with a screen to go back to and then
// without, which takes it through both of its branches.
it('a form for another device is closed, or becomes the plain one where nothing lies behind it', async () => {
  bindFakePlatform();
  bindServices({ system: serviceWith({}) });
  const page = zorvanLazy(async () => () => null);
  await page.preload();
  registerScreens({ [Credentials]: page, [Welcome]: page });
  render(
    <BaseNavigationContainer ref={navigationRef}>
      <Tabs.Navigator renderFrame={(tabs: ReactNode) => tabs}>
        <Tabs.Screen name="tab">
          {() => <StackNavigator rootRoute={Credentials} screens={[]} initialParams={transfer} />}
        </Tabs.Screen>
      </Tabs.Navigator>
    </BaseNavigationContainer>,
  );
  act(() => navigationRef.dispatch(StackActions.push(Welcome)));
  // Welcome lies above the form, so this goes back one screen and leaves the form's params
  // untouched.
  act(leaveSessionTransfer);
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: Credentials, params: transfer });
  // Now the form is the first screen of the only tab, so its params are changed instead. They are
  // merged into the old ones, which is why user_code has to be set to undefined to lose its '1'.
  act(leaveSessionTransfer);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ user_code: undefined, sessionTransferEnabled: false });
});
