import { CommonActions } from '@react-navigation/core';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { MainMenuIcon } from '../../ui/frame/menu/MainMenuIcon';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { useAppNavigationContext } from '../../ui/frame/navigation/AppNavigationContext';
import { Interactive } from '../../ui/kit/Interactive';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { ModalSelect } from '../../ui/kit/modal/selection/ModalSelect';
import { navigationRef } from './navigationRef';

const { icon, margins, radius } = dimensions;

const stylesUpdater = new StylesUpdater(({ mainMenu }) =>
  createStyles({
    text: { color: mainMenu.button.text.active },
    closeButton: {
      alignSelf: 'center',
      padding: margins.small,
      marginBottom: margins.xLarge,
      borderRadius: radius.max,
      backgroundColor: mainMenu.button.text.active,
    },
    background: mainMenu.background,
  }),
);

/** All screens of the menu, also those for which the tab bar has no room. */
export function AppNavigationPopup({ onClose }: { readonly onClose: () => void }) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { onNavigationPress, screensInformation } = useAppNavigationContext();

  const open = ({ appRoute, screenType, initialParams }: NavigationScreen) => {
    onClose();
    if (onNavigationPress(appRoute) || !navigationRef.isReady()) return;
    const tab = { screen: screenType, params: initialParams, pop: true };
    // The tab in front may have a screen of that name among its own.
    navigationRef.dispatch({ ...CommonActions.navigate(appRoute, tab), target: navigationRef.getRootState()?.key });
  };

  return (
    <ModalSelect<NavigationScreen>
      title={t('phoneMenu.title')}
      titleStyle={styles.text}
      options={screensInformation.map((screen) => ({
        key: screen.appRoute,
        value: screen,
        label: screen.title,
        buttonTextStyle: styles.text,
      }))}
      onChange={open}
      onClose={onClose}
      maxRows={7.5}
      renderOptionIcon={(screen) => <MainMenuIcon source={screen.icon} iconSize={icon.xsmall} />}
      showsScrollIndicator
      contentBackgroundColor={styles.background}
      bottomSection={
        <Interactive
          accessibilityLabel={t('common.close')}
          testID="button_close"
          hitSlop={margins.small}
          style={styles.closeButton}
          onPress={onClose}
        >
          <Icon type={IconType.Exit} size={icon.small} color={styles.background} />
        </Interactive>
      }
    />
  );
}
