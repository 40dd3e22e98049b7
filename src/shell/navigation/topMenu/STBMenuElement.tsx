import { memo } from 'react';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import { codeOfFirstPause } from '../../../core/loadCode';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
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
const PICTURE_SIZE = dimensions.icon.large;
const MAX_TEXT_WIDTH = 360;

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
    title: { flexShrink: 1, color: button.text.active },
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
    picture: { width: PICTURE_SIZE, height: PICTURE_SIZE },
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
  const { t } = useTranslation();
  const { title, screen, icon, isDisabled, position, type } = entry;
  const common = {
    disabled: isDisabled,
    focusPriority: getFocusPriority(isSelected, isDisabled),
    onPress: () => onPress(entry),
  };
  const isProfile = type === MenuType.Profile;
  if (position === MenuAlignment.Center || !(icon.iconSet || isProfile || type === MenuType.Login)) {
    const name = humanCaseToSnakeCase(title);
    return (
      <Interactive {...common} testID={`button_${name}`} aria-current={isSelected && 'page'} style={styles.text}>
        {(isFocused) => (
          <>
            <ZorvanText
              testID={`button_${humanCaseToSnakeCase(screen)}_${name}`}
              textType={isSelected ? TextType.BigScreenMenuSelected : TextType.BigScreenMenuUnselected}
              numberOfLines={1}
              style={[styles.title, isDisabled && styles.disabled]}
            >
              {title}
            </ZorvanText>
            <View style={[styles.line, { opacity: isFocused ? 1 : 0 }]} />
          </>
        )}
      </Interactive>
    );
  }
  const drawIcon = () => {
    if (icon.iconSet) return <MainMenuIcon isSelected={isSelected} source={icon} iconSize={menuIconSize} />;
    return isProfile ? <ViewerPicture size={PICTURE_SIZE} /> : <Icon type={IconType.Login} size={menuIconSize} />;
  };
  return (
    <IconButton
      {...common}
      testID={screen}
      description={isProfile ? t('common.switchProfile') : title}
      selected={isSelected}
      buttonStyle={isProfile ? styles.picture : styles.icon}
      menuIconSelectionBorderSize={RING_WIDTH}
      iconComponent={drawIcon()}
    />
  );
});
