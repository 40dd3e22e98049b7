import { expect, it } from 'vitest';
import { AppRoutes } from '../core/AppRoutes';
import { doNothingAsync } from '../core/stableDefaults';
import { bindServices } from '../testing/serviceStage';
import { AppState } from './AppState';
import { linkGate } from './linking/LinkGate';
import { openStartRoute } from './startRoute';

it('the screen that the system asks for is kept until the viewer has signed in', async () => {
  bindServices({ system: { getStartRouteName: async () => AppRoutes.Zapper } });
  let appState = AppState.LoginScreen;
  linkGate.root = { getStatus: () => ({ appState }), loginAnonymously: doNothingAsync };
  await openStartRoute();
  expect(linkGate.findTarget()).toBeUndefined();
  appState = AppState.Ready;
  expect(linkGate.findTarget()?.route).toBe(AppRoutes.Zapper);
});
