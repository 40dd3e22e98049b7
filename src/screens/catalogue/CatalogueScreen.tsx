import type { ReactNode } from 'react';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { useIsStackScreen } from '../../ui/frame/navigation/useIsStackScreen';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';

const { mainMenu, margins, screen, buttons } = dimensions;

interface CatalogueScreenProps {
  readonly testID: string;
  readonly title?: string;
  /** On a big screen the menu stands above it, in place of a header. */
  readonly isBelowMenu?: boolean;
  /** What it shows decides about the menu, and begins below it by itself. */
  readonly ownsMenu?: boolean;
  /** What a big screen has in place of a header. */
  readonly head?: ReactNode;
  readonly children: ReactNode;
}

/** What the menu, or the header in its place, takes of a big screen. */
export const getContentTop = (isBelowMenu: boolean) =>
  isBelowMenu ? mainMenu.height + margins.large : screen.container.paddingTop + buttons.standard + margins.large;

const styles = createStyles({
  belowMenu: { paddingTop: isBigScreen ? getContentTop(true) : 0 },
  header: { marginBottom: margins.large },
  headed: { paddingTop: isBigScreen ? screen.container.paddingTop : 0 },
});

export function CatalogueScreen({
  testID,
  title,
  isBelowMenu = false,
  ownsMenu,
  head,
  children,
}: CatalogueScreenProps) {
  const menuState = isBelowMenu ? STBMenuState.Transparent : STBMenuState.Hidden;
  return (
    <ZorvanScreenContainer
      testID={testID}
      menuState={ownsMenu ? undefined : menuState}
      popStackOnBack={useIsStackScreen() || !isBelowMenu}
      style={isBelowMenu ? !ownsMenu && styles.belowMenu : head !== undefined && styles.headed}
      mobileHeaderProps={{ title }}
      showBigScreenHeader={!isBelowMenu && head === undefined}
      bigScreenHeaderProps={{ title, showBackButton: true, style: styles.header }}
      shouldUnblockIdleActionsOnAppear
    >
      {isBigScreen && head}
      {children}
    </ZorvanScreenContainer>
  );
}
