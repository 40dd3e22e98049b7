import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { useDelayedLoading } from '../../ui/foundation/hooks/useDelayedLoading';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useUnmountEffect } from '../../ui/foundation/hooks/useUnmountEffect';
import { useOnStackBlurred } from '../../ui/foundation/navigation/useIsStackFocused';
import { useInactivityListener } from '../../ui/frame/inactivity/useInactivityListener';
import { useNavigation, useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../ui/frame/screenTable';
import { isPinProtected, lockSettings } from '../../ui/frame/settings/SettingsPinProtection';
import { isSettingsPart } from '../../ui/frame/settings/settingsRoutes';
import { useFocusParent } from '../../ui/kit/focus/useFocusParent';
import type { SettingsPart } from './SettingsPane';

/** Most parts have come by then. */
const PATIENCE_MS = 300;

/** The part in the pane. It stands in the route's parameters, so that others can open one. `first` is there without. */
export function useShownPart(first: AppRoutes) {
  const navigation = useNavigation();
  const { subRoute, subRouteParams } = useRouteParams<AppRoutes.Settings>() ?? {};
  const [onPaneReady, enterPane] = useFocusParent();
  const isChosen = subRoute !== undefined && isSettingsPart(subRoute) && findScreen(subRoute) !== undefined;
  const part: SettingsPart = isChosen ? { route: subRoute, params: subRouteParams } : { route: first };
  const { route } = part;
  const isProtected = isPinProtected(route);

  const latestTurn = useRef(0);
  const [awaitedRoute, setAwaitedRoute] = useState<AppRoutes>();
  const { loading: isLate, startLoading, stopLoading } = useDelayedLoading(PATIENCE_MS);
  const endWaiting = () => {
    setAwaitedRoute(undefined);
    stopLoading();
  };

  const open = useFunction(async (next: SettingsPart) => {
    latestTurn.current += 1;
    const turn = latestTurn.current;
    // The present part would leave before the next one has come, and take the focus out of the pane.
    setAwaitedRoute(next.route);
    startLoading();
    await findScreen(next.route)?.preload();
    if (turn !== latestTurn.current) return;
    endWaiting();
    navigation.setParams({ subRoute: next.route, subRouteParams: next.params });
    if (next.route === route) enterPane();
  });

  const openFirst = useFunction(() => {
    latestTurn.current += 1;
    endWaiting();
    navigation.setParams({ subRoute: undefined, subRouteParams: undefined });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another part has come
  useLayoutEffect(() => {
    if (isChosen) enterPane({ enterStrategy: 'topLeft' });
  }, [route]);

  useEffect(() => {
    if (!isProtected) lockSettings();
  }, [isProtected]);

  // Another viewer gets a new screen.
  useUnmountEffect(lockSettings);
  const close = () => {
    lockSettings();
    // Otherwise the next visit would begin with a PIN.
    if (isProtected) openFirst();
  };
  useOnStackBlurred(close);
  // Whoever takes up the remote control in the morning may be a child.
  useInactivityListener(close);

  return {
    part,
    /** Of the part that is on its way. */
    awaitedRoute,
    /** It has taken so long that the viewer must see that it comes. */
    isLate,
    open,
    openFirst,
    onPaneReady,
    enterPane,
  };
}
