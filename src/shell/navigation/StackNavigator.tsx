import type {
  DefaultNavigatorOptions,
  NavigationProp,
  NavigationState,
  ParamListBase,
  StackNavigationState,
} from '@react-navigation/core';
import {
  createNavigatorFactory,
  NavigationContext,
  StackActions,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/core';
import { memo, startTransition, useContext, useEffect, useRef } from 'react';
import { getScrollBehavior } from '../../ui/foundation/animation/browserMotion';
import { useForceUpdate } from '../../ui/foundation/hooks/useForceUpdate';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { ScreenRestContext } from '../../ui/foundation/navigation/useIsScreenFocused';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { getStackRoutesForRootRoute } from '../../ui/frame/menu/stackRoutes';
import { findScreen } from '../../ui/frame/screenTable';
import { BackLayer } from '../../ui/kit/input/BackLayer';
import type { TabEventMap } from '../../ui/kit/menus/tabBarProps';
import { getLinkedRoutes } from '../linking/linkedState';
import { Scene } from './Scene';
import { Entrance } from './useEntrance';

const NotAvailableScreen = laterScreen(async () => (await import('./NotAvailableScreen')).NotAvailableScreen);

type StackProps = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  object,
  Record<never, never>,
  unknown
>;

/**
 * Shows the top screen of a stack. Those below stay mounted, and get their focus back where it was. One that a link has
 * put there waits until the screen above it is complete, which is what the viewer came for.
 */
function StackNavigatorView(props: StackProps) {
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder(StackRouter, props);
  const close = () => {
    navigation.goBack();
    return true;
  };
  const drawn = useLazyValue(() => new Set<string>());
  const { forceUpdate } = useForceUpdate();
  const top = state.routes[state.index];
  if (top) drawn.add(top.key);
  const drawAll = useFunction(() => {
    const { size } = drawn;
    for (const { key } of state.routes) drawn.add(key);
    // A key can interrupt it.
    if (drawn.size > size) startTransition(forceUpdate);
  });
  const firstScreen = useRef<HTMLElement>(null);
  useTabPress(() => {
    // Not both at once: whoever closes a film is still at the row that it was in.
    if (state.index > 0) navigation.dispatch({ ...StackActions.popToTop(), target: state.key });
    else if (firstScreen.current) scrollToTop(firstScreen.current);
  });
  return (
    <NavigationContent>
      <ScreenRestContext value={drawAll}>
        {state.routes.map(({ key, name }, index) => (
          <Scene
            key={key}
            ref={index === 0 ? firstScreen : undefined}
            debugName={name}
            isFocused={index === state.index}
            isCovered={index < state.index}
            layer={BackLayer.Stack}
            entrance={index > 0 ? Entrance.Slide : Entrance.None}
            onBack={index > 0 ? close : stay}
          >
            {drawn.has(key) && descriptors[key]?.render()}
          </Scene>
        ))}
      </ScreenRestContext>
    </NavigationContent>
  );
}

const stay = () => false;

type TabNavigation = NavigationProp<ParamListBase, string, undefined, NavigationState, object, TabEventMap>;

/** Calls back when the button of the tab is pressed that is open already. */
function useTabPress(onPress: () => void): void {
  const tab = useContext(NavigationContext) as TabNavigation | undefined;
  const listener = useFunction(() => tab?.isFocused() && onPress());
  useEffect(() => tab?.addListener('tabPress', listener), [tab, listener]);
}

/** Whatever scrolls there, so that no screen has to know of it. */
function scrollToTop(screen: HTMLElement): void {
  for (const element of screen.querySelectorAll('*')) {
    if (element.scrollTop > 0) element.scrollTo({ top: 0, behavior: getScrollBehavior() });
  }
}

const Stack = createNavigatorFactory(StackNavigatorView)();

interface Props {
  /** The first screen of the tab. */
  readonly rootRoute: string;
  /** Those of all tabs. */
  readonly screens: readonly NavigationScreen[];
  readonly initialParams?: object;
}

/** A tab's screen, and all that can be opened above it. */
export const StackNavigator = memo(function StackNavigator({ rootRoute, screens, initialParams }: Props) {
  const routes = new Set([...getStackRoutesForRootRoute(rootRoute, screens), ...getLinkedRoutes(screens)]);
  return (
    <Stack.Navigator initialRouteName={rootRoute}>
      {[...routes].map((route) => (
        <Stack.Screen
          key={route}
          name={route}
          component={findScreen(route) ?? NotAvailableScreen}
          initialParams={initialParams}
        />
      ))}
    </Stack.Navigator>
  );
});
