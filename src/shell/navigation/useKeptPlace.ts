import type { NavigationState, PartialState } from '@react-navigation/core';
import { useLayoutEffect, useState } from 'react';
import { AppState } from '../AppState';
import { linkGate } from '../linking/LinkGate';
import { navigationRef } from './navigationRef';

type Place = PartialState<NavigationState>;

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
  const state = getAppState() === AppState.LoadingUILanguageChange ? navigationRef.getRootState() : undefined;
  const route = state?.routes[state.index];
  // The routers take a finished state within an unfinished one, which their types don't know.
  keptPlace = route && ({ routes: [route] } as Place);
}

function takePlace(): Place | undefined {
  const place = keptPlace;
  keptPlace = undefined;
  return getAppState() === AppState.Ready ? place : undefined;
}
