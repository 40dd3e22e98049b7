import { memo } from 'react';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import { codeOfFirstPause } from '../../../core/loadCode';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { MainMenuIcon } from '../../../ui/frame/menu/MainMenuIcon';
import { IconButton, menuIconSize } from '../../../ui/kit/buttons/IconButton';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import type { MenuEntry } from './menuEntries';

const { buttons, margins, mainMenu, radius } = dimensions;

const RING_WIDTH = 5;
const PICTURE_SIZE = 52;
const MAX_TEXT_WIDTH = 360;

/** Where the bar is too short, a long name gives way first, then the texts, which become icons, and a short name last. */
export const TEXTS_SHRINK = 1000;
const LONG_NAME_SHRINK = 1000 * TEXTS_SHRINK;
/** In letters. */
const SHORT_NAME = 8;
/** Of the picture and the first letters. */
const CUT_NAME_WIDTH = 160;

// Its room is kept, so that the others stay where they are.
const viewerPicture = codeOfFirstPause(() => import('./ViewerPicture'));
const ViewerPicture = zorvanExtra(async () => (await viewerPicture).ViewerPicture);

const stylesUpdater = new StylesUpdater(({ mainMenu: { button } }) =>
  createStyles({
    text: {
      flexDirection: 'row',
      alignItems: 'center',
      height: buttons.standard,
      maxWidth: MAX_TEXT_WIDTH,
      marginHorizontal: margins.large,
    },
    shortName: { flexShrink: 1, minWidth: PICTURE_SIZE },
    longName: { flexShrink: LONG_NAME_SHRINK, minWidth: CUT_NAME_WIDTH },
    title: { flexShrink: 1 },
    picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, marginEnd: margins.medium },
    bright: { color: button.text.active },
    dim: { color: transparent(button.text.active, dimensions.opacity.xhigh) },
    disabled: { color: button.text.disabled },
    line: {
      position: 'absolute',
      bottom: 0,
      left: 0,
      right: 0,
      height: mainMenu.focusLineHeight,
      borderRadius: radius.max,
      backgroundColor: button.background.focused,
    },
    icon: { width: buttons.standard, height: buttons.standard, marginHorizontal: margins.xsmall },
  }),
);

interface Props {
  readonly entry: MenuEntry;
  readonly isSelected: boolean;
  readonly onPress: (entry: MenuEntry) => void;
}

function getFocusPriority(isSelected: boolean, isDisabled: boolean): number {
  if (isSelected) return 2;
  return isDisabled ? 0 : 1;
}

/** A text, or an icon where the operator's menu asks for one. */
export const STBMenuElement = memo(function STBMenuElement({ entry, isSelected, onPress }: Props) {
  const styles = useStyles(stylesUpdater);
  const { title, screen, icon, isDisabled, position, type } = entry;
  const common = {
    disabled: isDisabled,
    focusPriority: getFocusPriority(isSelected, isDisabled),
    onPress: () => onPress(entry),
  };
  const isLogin = type === MenuType.Login;
  if (position === MenuAlignment.Center || !(icon.iconSet || isLogin)) {
    const name = humanCaseToSnakeCase(title);
    const dim = isDisabled ? styles.disabled : styles.dim;
    const isProfile = type === MenuType.Profile;
    const nameStyle = title.length > SHORT_NAME ? styles.longName : styles.shortName;
    return (
      <Interactive
        {...common}
        testID={`button_${name}`}
        aria-current={isSelected && 'page'}
        style={[styles.text, isProfile && nameStyle]}
      >
        {(isFocused) => (
          <>
            {isProfile && (
              <View style={styles.picture}>
                <ViewerPicture size={PICTURE_SIZE} />
              </View>
            )}
            <ZorvanText
              testID={`button_${humanCaseToSnakeCase(screen)}_${name}`}
              textType={isSelected ? TextType.BigScreenMenuSelected : TextType.BigScreenMenuUnselected}
              numberOfLines={1}
              style={[styles.title, isSelected || isFocused ? styles.bright : dim]}
            >
              {title}
            </ZorvanText>
            <View style={[styles.line, { opacity: isFocused ? 1 : 0 }]} />
          </>
        )}
      </Interactive>
    );
  }
  return (
    <IconButton
      {...common}
      testID={screen}
      description={title}
      selected={isSelected}
      buttonStyle={styles.icon}
      menuIconSelectionBorderSize={RING_WIDTH}
      iconComponent={
        icon.iconSet ? (
          <MainMenuIcon isSelected={isSelected} source={icon} iconSize={menuIconSize} />
        ) : (
          <Icon type={IconType.Login} size={menuIconSize} />
        )
      }
    />
  );
});
