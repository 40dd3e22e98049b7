import type { NavigationState, PartialState } from '@react-navigation/core';
import { useLayoutEffect, useState } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { AppState } from '../AppState';
import { linkGate } from '../linking/LinkGate';
import type { LinkedRoute } from '../linking/linkedRoutes';
import { signInLinks } from '../linking/linkedRoutes';
import { navigationRef } from './navigationRef';

type Place = PartialState<NavigationState>;
type Screen = Pick<Place['routes'][number], 'name' | 'params'>;

const getAppState = () => linkGate.root.getStatus().appState;

let keptPlace: Place | undefined;

/** After a change of language everything is drawn anew, but the viewer is still in the tab and at the screen of before. */
export function useKeptPlace(): Place | undefined {
  const [place] = useState(takePlace);
  // A layout effect ends before the container below it is gone.
  useLayoutEffect(() => keepPlace, []);
  return place;
}

function keepPlace(): void {
  const state = navigationRef.getRootState();
  const tab = state?.routes[state.index];
  const isOnlyLanguageNew = getAppState() === AppState.LoadingUILanguageChange;
  // By which the viewer had come to the tab: it would lead there again, away from what has been opened since.
  const params = { ...tab?.params, screen: undefined };
  // The routers take a finished state within an unfinished one, which their types don't know.
  keptPlace = tab && isOnlyLanguageNew ? ({ routes: [{ ...tab, params }] } as Place) : undefined;
  const page = isOnlyLanguageNew ? undefined : findPageBelowSignIn(tab?.state?.routes);
  if (page) linkGate.openRoute(page);
}

/** A guest has signed in from a page, and wants to go on there. What the guest knew of it is left behind. */
function findPageBelowSignIn(screens: readonly Screen[] = []): LinkedRoute | undefined {
  const isSignIn = ({ name }: Screen) => signInLinks.some((route) => route === name);
  const page = screens.findLast((screen) => !isSignIn(screen));
  if (page?.name !== AppRoutes.MediaDetail || page === screens.at(-1)) return undefined;
  return { route: AppRoutes.MediaDetail, params: { ...page.params, known: undefined } };
}

function takePlace(): Place | undefined {
  const place = keptPlace;
  keptPlace = undefined;
  return getAppState() === AppState.Ready ? place : undefined;
}
