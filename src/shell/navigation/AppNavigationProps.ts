import type { ReactNode } from 'react';
import type { Menu } from '../../cms/Menu';
import type { NavigationOptions } from '../../ui/frame/menu/navigationScreens';

export interface AppNavigationProps extends NavigationOptions {
  readonly menu: Menu;
  /** Answers true for a press on the menu that the root deals with itself. */
  readonly onNavigationPress: (route: string) => boolean;
  /** Of the menu, only a launcher's has something to offer then. */
  readonly isBeforeSignIn?: boolean;
  /** The sign-in followed the completion of a registration. */
  readonly registrationCompleted?: boolean;
  readonly children?: ReactNode;
}
