import type { NavigationAction } from '@react-navigation/core';
import { CommonActions, NavigationContext, NavigationRouteContext } from '@react-navigation/core';
import { useMemo } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useNavigation, useRoute } from '../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../ui/frame/screenTable';
import { SettingsPaneContext } from '../../ui/frame/settings/SettingsDetails';
import { isSettingsPart } from '../../ui/frame/settings/settingsRoutes';

export interface SettingsPart {
  readonly route: AppRoutes;
  /** The part to which Back leads is opened with `parentParams`. */
  readonly params?: { readonly parentParams?: object };
}

interface Props extends SettingsPart {
  readonly onOpen: (part: SettingsPart) => void;
  readonly onBack: () => void;
}

/** Lets a part navigate as if it were a screen of its own. */
export function SettingsPane({ route, params, onOpen, onBack }: Props) {
  const outer = useNavigation();
  const { key, params: { operatorLogoUrl } = {} } = useRoute<AppRoutes.Settings>();
  const Part = findScreen(route);

  const dispatch = useFunction((action: NavigationAction) => {
    const { name = '', params: given } = (action.payload ?? {}) as { readonly name?: string; readonly params?: object };
    switch (action.type) {
      case 'NAVIGATE':
      case 'PUSH':
        return isSettingsPart(name) ? onOpen({ route: name, params: given }) : outer.dispatch(action);
      case 'GO_BACK':
        return onBack();
      case 'SET_PARAMS':
        return onOpen({ route, params: { ...params, ...given } });
      default:
        return outer.dispatch(action);
    }
  });
  const navigation = useMemo(
    () => ({
      ...outer,
      dispatch,
      navigate: (...target: Parameters<typeof CommonActions.navigate>) => dispatch(CommonActions.navigate(...target)),
      goBack: () => dispatch(CommonActions.goBack()),
      setParams: (changes: object) => dispatch(CommonActions.setParams(changes)),
    }),
    [outer, dispatch],
  );
  const ownRoute = useMemo(
    () => ({ key: `${key}-${route}`, name: route, params: { operatorLogoUrl, ...params } }),
    [key, route, operatorLogoUrl, params],
  );
  return (
    <SettingsPaneContext value={true}>
      <NavigationContext value={navigation as typeof outer}>
        <NavigationRouteContext value={ownRoute}>{Part && <Part key={route} />}</NavigationRouteContext>
      </NavigationContext>
    </SettingsPaneContext>
  );
}
