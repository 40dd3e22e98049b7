import { MenuAlignment } from '../../cms/menuTypes';
import { humanCaseToSnakeCase } from '../../core/snakeCase';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { createPhoneMenu } from '../../ui/frame/menu/navigationScreens';

/** More would be too narrow for a finger on a phone. */
const MAX_BUTTONS = 5;

export interface TouchTab {
  readonly screen: NavigationScreen;
  readonly hasButton: boolean;
  readonly testID?: string;
}

export function isShownInMenu({ position }: NavigationScreen): boolean {
  return position !== MenuAlignment.Hidden;
}

/** Where there are more screens than buttons, the last button opens a list of them all. */
export function arrangeTabs(screens: readonly NavigationScreen[], phoneMenuTitle: string): readonly TouchTab[] {
  const shown = screens.filter(isShownInMenu);
  const firstWithoutRoom = shown.length > MAX_BUTTONS ? shown[MAX_BUTTONS - 1] : undefined;
  const tabs = screens.flatMap((screen) =>
    screen === firstWithoutRoom ? [createPhoneMenu(phoneMenuTitle), screen] : [screen],
  );
  const buttons = tabs.filter(isShownInMenu).slice(0, MAX_BUTTONS);
  return tabs.map((screen, place) => ({
    screen,
    hasButton: buttons.includes(screen),
    testID: place < MAX_BUTTONS ? `button_${humanCaseToSnakeCase(screen.title)}` : undefined,
  }));
}
