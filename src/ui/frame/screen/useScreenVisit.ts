import { NavigationRouteContext } from '@react-navigation/core';
import { useContext } from 'react';
import { boProxy } from '../../../backoffice/core/boProxy';
import { UIEvent } from '../../../backoffice/core/RootReporter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { randomBetween } from '../../../core/random';
import { MINUTE_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { GTMEvent } from '../../../platform/advertising';
import { platformServices } from '../../../platform/platformServices';
import { awaitInteractions } from '../../foundation/animation/interactions';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyEffect } from '../../foundation/hooks/useLazyEffect';
import { ScreenRestContext, useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { useFirstPause } from '../../kit/input/useFirstPause';
import { useAppNavigationContext } from '../navigation/AppNavigationContext';
import type { ScreenProps } from './screenProps';

/** Long enough for the rows and pictures in sight, or the stream, to have been asked for first. */
const REST_MS = 1000;

/** After an outage all devices start together, and each then reads the whole guide. Whoever looks at it doesn't wait. */
const LONGEST_GUIDE_PAUSE_MS = 2 * MINUTE_MS;

type VisitProps = Pick<
  ScreenProps,
  'hideMobileMenu' | 'onScreenFocused' | 'onScreenBlurred' | 'shouldUnblockIdleActionsOnAppear'
>;

/** Tells the rest of the application that the viewer has come to the screen, once what moved has come to rest. */
export function useScreenVisit({
  hideMobileMenu = false,
  onScreenFocused,
  onScreenBlurred,
  shouldUnblockIdleActionsOnAppear = true,
}: VisitProps): void {
  const route = useContext(NavigationRouteContext)?.name;
  const { setMobileMenuVisibility } = useAppNavigationContext();
  const { isScreenFocused } = useIsScreenFocused();
  // The screen may have drawn something else by the time that all is at rest.
  const tellScreen = useFunction(() => onScreenFocused?.());

  useLazyEffect(() => {
    if (isScreenFocused) setMobileMenuVisibility(!hideMobileMenu);
  }, [isScreenFocused, hideMobileMenu]);

  useLazyEffect(() => {
    if (!isScreenFocused) return onScreenBlurred?.();
    let isThere = true;
    awaitInteractions().then(() => {
      if (!isThere) return;
      if (route) mw.inactivityMonitor.setFocusedRouteName(route);
      tellScreen();
      startTimer(0, () => isThere && route && reportVisit(route));
    });
    return () => {
      isThere = false;
    };
  }, [isScreenFocused]);

  const tellStack = useContext(ScreenRestContext);
  const release = useFunction(() => {
    tellStack();
    releaseGuide();
  });
  useFirstPause(isScreenFocused && shouldUnblockIdleActionsOnAppear, REST_MS, release);
}

function reportVisit(route: string): void {
  boProxy.reporter.notifyUIEvent(UIEvent.Navigate, route);
  platformServices.tagManager?.sendGTMEvent(GTMEvent.Navigation, { route });
}

let isReleasing = false;

function releaseGuide(): void {
  // Before the sign-in nothing waits for it, and the home screen would then have the refresh in its way.
  if (!mw.isInitialized || isReleasing) return;
  isReleasing = true;
  startTimer(randomBetween(0, LONGEST_GUIDE_PAUSE_MS), () => {
    isReleasing = false;
    if (!mw.isInitialized) return;
    mw.catalog
      .unblockIdleActions()
      .catch((error) => Log.error('ZorvanScreen', 'Unblocking idle actions failed', error));
  });
}
