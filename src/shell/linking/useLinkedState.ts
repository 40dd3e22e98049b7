import type { NavigationState, PartialState } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { mw } from '../../core/mw';
import { ZorvanBackHandler } from '../../ui/kit/input/ZorvanBackHandler';
import { isDialogStaying } from '../../ui/kit/modal/DialogHost';
import { AppState } from '../AppState';
import { navigationRef } from '../navigation/navigationRef';
import { useKeptPlace } from '../navigation/useKeptPlace';
import { linkGate } from './LinkGate';
import type { LinkedRoute } from './linkedRoutes';
import type { TabScreens } from './linkedState';
import { createLinkedState } from './linkedState';
import { enterGuestMode, findSignInEntry } from './signInEntry';

/** For the container of all navigators: the state that it begins with. From then on it shows the links that arrive. */
export function useLinkedState(tabs: TabScreens): PartialState<NavigationState> | undefined {
  const keptPlace = useKeptPlace();
  const [{ isGuest, state, used }] = useState(() => findBeginning(tabs));
  useEffect(() => {
    if (isGuest) enterGuestMode();
  }, [isGuest]);
  useEffect(() => linkGate.connect((link) => show(link, tabs), used), [tabs, used]);
  return state ?? keptPlace;
}

interface Beginning {
  readonly isGuest?: boolean;
  readonly state?: PartialState<NavigationState>;
  /** The link that has no further effect. */
  readonly used?: LinkedRoute;
}

function findBeginning(tabs: TabScreens): Beginning {
  const { appState, authError } = linkGate.root.getStatus();
  const isSigningIn = appState === AppState.LoginScreen;
  const link = linkGate.findTarget();
  // A guest needs none of the screens that a link can open here.
  if (isSigningIn && linkGate.isGuestModeAsked && !mw.bo.isLoggedIn) return { isGuest: true, used: link };
  const target = link ?? (isSigningIn ? findSignInEntry(tabs, authError) : undefined);
  const state = target && createLinkedState(target, tabs);
  return { state, used: state && link };
}

function show(target: LinkedRoute, tabs: TabScreens): boolean {
  const state = createLinkedState(target, tabs, navigationRef.getRootState());
  if (!state) return false;
  // What belongs to no screen would stay above the new one.
  if (!isDialogStaying()) ZorvanBackHandler.closePopups();
  navigationRef.resetRoot(state);
  return true;
}
