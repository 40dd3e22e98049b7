import type { ReactNode } from 'react';
import { createContext, useContext, useMemo } from 'react';
import { Menu } from '../../../cms/Menu';
import { doNothing } from '../../../core/stableDefaults';
import { useFunction } from '../../foundation/hooks/useFunction';
import type { NavigationScreen } from '../menu/NavigationScreen';

/** What a navigator offers to everything below it. */
export interface AppNavigationContextValue {
  readonly menu: Menu;
  /**
   * Answers true when the root has dealt with a press on the menu itself, so that the navigator must not.
   * `openForAdults` opens an item that has no tab, once an adult has given the PIN.
   */
  onNavigationPress(route: string, openForAdults?: () => void): boolean;
  setMobileMenuVisibility(isVisible: boolean): void;
  /** What the phone's menu lists. */
  readonly screensInformation: readonly NavigationScreen[];
}

const NO_SCREENS: readonly NavigationScreen[] = [];

const AppNavigationContext = createContext<AppNavigationContextValue>({
  menu: Menu.empty,
  onNavigationPress: () => false,
  setMobileMenuVisibility: doNothing,
  screensInformation: NO_SCREENS,
});

type ProviderProps = Pick<AppNavigationContextValue, 'onNavigationPress'> &
  Partial<AppNavigationContextValue> & { readonly children: ReactNode };

export function AppNavigationContextProvider({
  menu = Menu.empty,
  setMobileMenuVisibility = doNothing,
  screensInformation = NO_SCREENS,
  children,
  ...props
}: ProviderProps) {
  const onNavigationPress = useFunction(props.onNavigationPress);
  const value = useMemo(
    () => ({ menu, onNavigationPress, setMobileMenuVisibility, screensInformation }),
    [menu, onNavigationPress, setMobileMenuVisibility, screensInformation],
  );
  return <AppNavigationContext value={value}>{children}</AppNavigationContext>;
}

export function useAppNavigationContext(): AppNavigationContextValue {
  return useContext(AppNavigationContext);
}
