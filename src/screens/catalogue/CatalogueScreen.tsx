import type { ReactNode } from 'react';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { BigScreenBackButtonPosition, BigScreenTitlePosition } from '../../ui/kit/buttons/BigScreenHeaderPositions';

const { mainMenu, margins, screen, buttons } = dimensions;

interface CatalogueScreenProps {
  readonly testID: string;
  readonly title?: string;
  /** It is the first screen of a tab, and stands below the menu. */
  readonly isTab?: boolean;
  readonly children: ReactNode;
}

/** What a big screen's header, or the menu in its place, leaves free for rows. */
export const getContentTop = (isTab: boolean) =>
  isTab ? mainMenu.height + margins.medium : screen.container.paddingTop + buttons.standard + margins.large;

const styles = createStyles({
  belowMenu: { paddingTop: isBigScreen ? mainMenu.height + margins.medium : 0 },
  header: { marginBottom: margins.large },
});

export function CatalogueScreen({ testID, title, isTab = false, children }: CatalogueScreenProps) {
  return (
    <ZorvanScreenContainer
      testID={testID}
      menuState={isTab ? STBMenuState.Transparent : STBMenuState.Hidden}
      popStackOnBack={!isTab}
      style={isTab && styles.belowMenu}
      mobileHeaderProps={{ title }}
      showBigScreenHeader={!isTab}
      bigScreenHeaderProps={{
        title,
        titlePosition: BigScreenTitlePosition.Left,
        showBackButton: true,
        backButtonPosition: BigScreenBackButtonPosition.Left,
        style: styles.header,
      }}
      shouldUnblockIdleActionsOnAppear
    >
      {children}
    </ZorvanScreenContainer>
  );
}
