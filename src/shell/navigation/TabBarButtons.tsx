/*
 * Draws the button and the label of a tab in the bottom bar. The button decides whether a press
 * reaches the navigator, and the label puts the icon and the title together. Both take their
 * styles from one updater, which builds them from the theme's menu colours and the fixed
 * dimensions.
 */
import { isPhone } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { MainMenuIcon } from '../../ui/frame/menu/MainMenuIcon';
import type { MenuIcon } from '../../ui/frame/menu/menuIcons';
import { useAppNavigationContext } from '../../ui/frame/navigation/AppNavigationContext';
import { Interactive } from '../../ui/kit/Interactive';
import type { TabButtonProps } from '../../ui/kit/menus/tabBarProps';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { tabBar, icon, margins } = dimensions;

/**
 * On a phone the title is centred beneath the icon. Elsewhere it stands beside it, with a margin
 * at its start.
 */
const stylesUpdater = new StylesUpdater(({ mainMenu }) =>
  createStyles({
    button: { height: tabBar.actionsHeight },
    label: { flexDirection: isPhone ? 'column' : 'row', alignItems: 'center', maxWidth: '100%' },
    title: {
      color: mainMenu.button.text.active,
      flexShrink: 1,
      maxWidth: '100%',
      // Letters may reach beyond their measured width.
      paddingHorizontal: margins.xsmall,
      ...(isPhone ? { textAlign: 'center' } : { marginStart: margins.medium }),
    },
  }),
);

/** Asks the root before it switches to its tab. */
export function BottomTabBarButton({ to, style, onPress, ...props }: TabButtonProps) {
  const styles = useStyles(stylesUpdater);
  const { onNavigationPress } = useAppNavigationContext();
  // A truthy answer from onNavigationPress means that the press has been dealt with, and the tab's
  // own onPress is then not called.
  return <Interactive {...props} style={[style, styles.button]} onPress={() => onNavigationPress(to) || onPress()} />;
}

interface LabelProps {
  readonly icon?: MenuIcon;
  readonly focused: boolean;
  readonly title: string;
}

/**
 * The icon is renamed to source, since icon here means the dimensions. Only the icon shows whether
 * the tab is focused; the title has the same colour either way.
 */
export function BottomTabBarLabel({ icon: source, focused, title }: LabelProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.label}>
      <MainMenuIcon source={source} isSelected={focused} iconSize={icon.xsmall} />
      <ZorvanText textType={TextType.MobileTabBarLabel} numberOfLines={1} style={styles.title}>
        {title}
      </ZorvanText>
    </View>
  );
}
