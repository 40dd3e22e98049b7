import type { NavigationState, PartialState } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { AppState } from '../AppState';
import { navigationRef } from '../navigation/navigationRef';
import { linkGate } from './LinkGate';
import type { LinkedRoute } from './linkedRoutes';
import type { Tabs } from './linkedState';
import { createLinkedState } from './linkedState';
import { enterGuestMode, findSignInEntry, isGuestModeAsked } from './signInEntry';

/** For the container of all navigators: the state that it begins with. From then on it shows the links that arrive. */
export function useLinkedState(tabs: Tabs): PartialState<NavigationState> | undefined {
  const [{ isGuest, target, state }] = useState(() => findBeginning(tabs));
  useEffect(() => {
    if (isGuest) enterGuestMode(linkGate.root.loginAnonymously);
  }, [isGuest]);
  useEffect(() => linkGate.connect((link) => show(link, tabs), state && target), [tabs, state, target]);
  return state;
}

interface Beginning {
  readonly isGuest?: boolean;
  readonly target?: LinkedRoute;
  readonly state?: PartialState<NavigationState>;
}

function findBeginning(tabs: Tabs): Beginning {
  const { appState, authError } = linkGate.root.getStatus();
  const isSigningIn = appState === AppState.LoginScreen;
  if (isSigningIn && isGuestModeAsked()) return { isGuest: true };
  const target = linkGate.findTarget() ?? (isSigningIn ? findSignInEntry(tabs, authError) : undefined);
  return { target, state: target && createLinkedState(target, tabs) };
}

function show(target: LinkedRoute, tabs: Tabs): boolean {
  const state = createLinkedState(target, tabs, navigationRef.getRootState());
  if (state) navigationRef.resetRoot(state);
  return state !== undefined;
}
