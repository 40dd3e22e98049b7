// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { AccountRegistrationType } from '../../platform/appConfig';
import { browserLinks } from '../../platform/browser/browserLinks';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { ownScreens } from '../../ui/frame/menu/NavigationScreen';
import { AppState } from '../AppState';
import { linkGate } from './LinkGate';
import { useLinkedState } from './useLinkedState';

const { welcome, zapper } = ownScreens;
const authError = new MWError(MWErrorType.SSOUnauthorized);

afterEach(() => history.replaceState(null, '', '#'));

async function openSignIn({
  tabs = [welcome, zapper],
  isIncomplete = false,
  isGuestBrowsingEnabled = true,
  authError = undefined as unknown,
} = {}) {
  bindFakePlatform({ links: browserLinks });
  bindServices({
    bo: { isLoggedIn: false, isLoggedIntoAnIncompleteAccount: () => isIncomplete },
    configuration: { registrationType: AccountRegistrationType.Full, isGuestBrowsingEnabled },
  });
  const loginAnonymously = vi.fn(async () => {});
  const getStatus = () => ({ appState: AppState.LoginScreen, authError: authError as MWError | undefined });
  await linkGate.start({ getStatus, loginAnonymously });
  const { result } = renderHook(() => useLinkedState(tabs));
  return { loginAnonymously, screens: result.current?.routes[0]?.state?.routes.map(({ name }) => name) };
}

it.each([
  { when: 'nothing has happened', opening: {}, screens: undefined },
  { when: 'the account is incomplete', opening: { isIncomplete: true }, screens: ['welcome', AppRoutes.Registration] },
  { when: 'a sign-in has failed', opening: { authError }, screens: ['welcome', AppRoutes.Credentials] },
  { when: 'it has failed on the form itself', opening: { authError, tabs: [zapper] }, screens: undefined },
])('the sign-in area begins with $screens when $when', async ({ opening, screens }) => {
  expect((await openSignIn(opening)).screens).toEqual(screens);
});

it('enters as a guest where the address asks for it, but not again after the guest has left', async () => {
  location.hash = '/registration?guestMode=true';
  const { loginAnonymously, screens } = await openSignIn({ isIncomplete: true });
  expect(loginAnonymously).toHaveBeenCalledOnce();
  expect(screens).toBeUndefined();

  const next = await openSignIn();
  expect(next.loginAnonymously).not.toHaveBeenCalled();
  expect(next.screens).toBeUndefined();

  location.hash = '/registration?guestMode=true';
  const barred = await openSignIn({ isGuestBrowsingEnabled: false });
  expect([barred.loginAnonymously.mock.calls, linkGate.isGuestModeAsked]).toEqual([[], false]);
});
