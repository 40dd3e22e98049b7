import { StackActions, TabActions } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { useEffect, useMemo } from 'react';
import type { Menu } from '../../../cms/Menu';
import { CustomMenuItemRoute, DefaultMenuItemScreen } from '../../../cms/menuItemIds';
import { laterCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useToggle } from '../../../ui/foundation/hooks/useToggle';
import { useFilteredRoutes } from '../../../ui/foundation/navigation/useFilteredRoutes';
import { STBMenuContext } from '../../../ui/foundation/navigation/useSTBMenu';
import { getOperatorLogoUrl } from '../../../ui/frame/menu/menuScreens';
import type { NavigationScreen } from '../../../ui/frame/menu/NavigationScreen';
import { useAppNavigationContext } from '../../../ui/frame/navigation/AppNavigationContext';
import { ErrorBoundary } from '../../../ui/kit/ErrorBoundary';
import { focusManager } from '../../../ui/kit/focus/FocusManager';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { ZorvanBackHandler } from '../../../ui/kit/input/ZorvanBackHandler';
import type { TabBarProps } from '../../../ui/kit/menus/tabBarProps';
import { LazyReloadPopup } from '../../../ui/kit/modal/lazyPopups';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { closeApplication } from '../../closeApplication';
import type { MenuEntry } from './menuEntries';
import { getMenuEntries } from './menuEntries';
import { STBMenu } from './STBMenu';
import { TopMenu } from './TopMenu';
import { useNativeNavigation } from './useNativeNavigation';

const LauncherNotifications = zorvanLazy(async () => {
  const [chunk] = await Promise.all([import('../notifications/LauncherNotifications'), loadAllTexts()]);
  return chunk.LauncherNotifications;
}, null);

const ProfileMenu = zorvanLazy(
  async () => (await Promise.all([import('./ProfileMenu'), loadAllTexts()]))[0].ProfileMenu,
  null,
);
laterCode(ProfileMenu.preload);

interface Props extends TabBarProps {
  readonly menu: Menu;
  /** Those of its items that this viewer can use. */
  readonly items: readonly Menu[];
  readonly screens: readonly NavigationScreen[];
  readonly children: ReactNode;
}

/** The tabs of a big screen, with the bar that switches between them. */
export function STBNavigationView({ menu, items, screens, state, navigation, children }: Props) {
  const topMenu = useLazyValue(() => new TopMenu());
  const { onNavigationPress } = useAppNavigationContext();
  const [areProfilesShown, { on: showProfiles, off: hideProfiles }] = useToggle();
  const [areNotificationsShown, { on: showNotifications, off: hideNotifications }] = useToggle();
  const entries = useFilteredRoutes(useMemo(() => getMenuEntries(items), [items]));
  const current = state.routes[state.index];

  // On the way to the viewer's name there is time enough. While a start has no rows, the bar has the focus by itself.
  useEffect(
    () => nativeActionEmitter.on('NativeActionEvent', () => topMenu.isMenuFocused() && void ProfileMenu.preload()),
    [topMenu],
  );

  const openTab = (name: string) => navigation.dispatch({ ...TabActions.jumpTo(name), target: state.key });
  const closeScreens = () => {
    const stack = current?.state;
    if (stack?.index) navigation.dispatch({ ...StackActions.popToTop(), target: stack.key });
    return Boolean(stack?.index);
  };
  useNativeNavigation(screens, (name) => {
    ZorvanBackHandler.closePopups();
    closeScreens();
    openTab(name);
  });

  const onPress = useFunction(({ name, screen }: MenuEntry) => {
    if (onNavigationPress(name)) return;
    if (screen === DefaultMenuItemScreen.Quit) {
      closeApplication();
    } else if (screen === CustomMenuItemRoute.SearchAssistant) {
      mw.system
        .startSearchAssistant()
        .catch((error: unknown) => Log.warn('STBMenu', 'Start search assistant failed', error));
    } else if (screen === DefaultMenuItemScreen.LauncherNotifications) {
      showNotifications();
    } else if (screen === DefaultMenuItemScreen.ProfileSelection) {
      showProfiles();
    } else if (name !== current?.name) {
      openTab(name);
    } else if (!closeScreens()) {
      focusManager.move(Direction.Down);
    }
  });

  return (
    <STBMenuContext value={topMenu}>
      {children}
      <ErrorBoundary>
        <STBMenu
          menu={topMenu}
          entries={entries}
          selected={current?.name}
          logoUrl={getOperatorLogoUrl(menu)}
          onPress={onPress}
        />
      </ErrorBoundary>
      {areProfilesShown && (
        <ErrorBoundary renderErrorFallback={() => <LazyReloadPopup onClose={hideProfiles} />}>
          <ProfileMenu onClose={hideProfiles} />
        </ErrorBoundary>
      )}
      {areNotificationsShown && (
        <ErrorBoundary renderErrorFallback={() => <LazyReloadPopup onClose={hideNotifications} />}>
          <LauncherNotifications onClose={hideNotifications} />
        </ErrorBoundary>
      )}
    </STBMenuContext>
  );
}
