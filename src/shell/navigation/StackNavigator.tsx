import type { DefaultNavigatorOptions, ParamListBase, StackNavigationState } from '@react-navigation/core';
import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/core';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { getStackRoutesForRootRoute } from '../../ui/frame/menu/stackRoutes';
import { findScreen } from '../../ui/frame/screenTable';
import { NotAvailableScreen } from './NotAvailableScreen';
import { Scene } from './Scene';

type StackProps = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  object,
  Record<never, never>,
  unknown
>;

/** Shows the top screen of a stack. Those below stay mounted, and get their focus back where it was. */
function StackNavigatorView(props: StackProps) {
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder(StackRouter, props);
  const close = () => {
    navigation.goBack();
    return true;
  };
  return (
    <NavigationContent>
      {state.routes.map(({ key, name }, index) => (
        <Scene
          key={key}
          debugName={name}
          isFocused={index === state.index}
          isCovered={index < state.index}
          onBack={index > 0 ? close : stay}
        >
          {descriptors[key]?.render()}
        </Scene>
      ))}
    </NavigationContent>
  );
}

const stay = () => false;

const Stack = createNavigatorFactory(StackNavigatorView)();

interface Props {
  /** The first screen of the tab. */
  readonly rootRoute: string;
  /** Those of all tabs. */
  readonly screens: readonly NavigationScreen[];
  readonly initialParams?: object;
}

/** A tab's screen, and all that can be opened above it. */
export function StackNavigator({ rootRoute, screens, initialParams }: Props) {
  return (
    <Stack.Navigator initialRouteName={rootRoute}>
      {getStackRoutesForRootRoute(rootRoute, screens).map((route) => (
        <Stack.Screen
          key={route}
          name={route}
          component={findScreen(route) ?? NotAvailableScreen}
          initialParams={initialParams}
        />
      ))}
    </Stack.Navigator>
  );
}
