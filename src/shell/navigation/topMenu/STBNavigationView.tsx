import { CommonActions, StackActions } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { useMemo } from 'react';
import type { Menu } from '../../../cms/Menu';
import { CustomMenuItemRoute, DefaultMenuItemScreen } from '../../../cms/menuItemIds';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { ScrollReporterContextProvider } from '../../../ui/foundation/navigation/useScrollReporter';
import { STBMenuContext } from '../../../ui/foundation/navigation/useSTBMenu';
import { getOperatorLogoUrl } from '../../../ui/frame/menu/menuScreens';
import { useAppNavigationContext } from '../../../ui/frame/navigation/AppNavigationContext';
import { ErrorBoundary } from '../../../ui/kit/ErrorBoundary';
import { focusManager } from '../../../ui/kit/focus/FocusManager';
import { Direction } from '../../../ui/kit/input/nativeActions';
import type { TabBarProps } from '../../../ui/kit/menus/tabBarProps';
import { closeApplication } from '../../closeApplication';
import type { MenuEntry } from './menuEntries';
import { placeMenuEntries } from './menuEntries';
import { STBMenu } from './STBMenu';
import { TopMenu } from './TopMenu';

interface Props extends TabBarProps {
  readonly menu: Menu;
  /** Those of its items that this viewer can use. */
  readonly items: readonly Menu[];
  readonly children: ReactNode;
}

/** The tabs of a big screen, with the bar that switches between them. */
export function STBNavigationView({ menu, items, state, navigation, children }: Props) {
  const topMenu = useLazyValue(() => new TopMenu());
  const { onNavigationPress } = useAppNavigationContext();
  const current = state.routes[state.index];

  const onPress = useFunction(({ name }: MenuEntry) => {
    if (onNavigationPress(name)) return;
    if (name === DefaultMenuItemScreen.Quit) {
      closeApplication();
    } else if (name === CustomMenuItemRoute.SearchAssistant) {
      mw.system
        .startSearchAssistant()
        .catch((error: unknown) => Log.warn('STBMenu', 'Start search assistant failed', error));
    } else if (name !== current?.name) {
      navigation.dispatch({ ...CommonActions.navigate(name), target: state.key });
    } else if (current.state?.index) {
      navigation.dispatch({ ...StackActions.popToTop(), target: current.state.key });
    } else {
      focusManager.move(Direction.Down);
    }
  });

  return (
    <ScrollReporterContextProvider>
      <STBMenuContext value={topMenu}>
        {children}
        <ErrorBoundary>
          <STBMenu
            menu={topMenu}
            entries={useMemo(() => placeMenuEntries(items), [items])}
            selected={current?.name}
            logoUrl={getOperatorLogoUrl(menu)}
            onPress={onPress}
          />
        </ErrorBoundary>
      </STBMenuContext>
    </ScrollReporterContextProvider>
  );
}
