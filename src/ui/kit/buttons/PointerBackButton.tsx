import { useTranslation } from '../../../i18n/useTranslation';
import { isMouseAvailable } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';

const { mainMenu, screen, buttons, backButton } = dimensions;

const stylesUpdater = new StylesUpdater(({ button }) =>
  createStyles({
    button: {
      position: 'absolute',
      // Below the menu, which a pointer on its way here may call.
      top: mainMenu.height,
      start: screen.container.paddingHorizontal,
      width: buttons.standard,
      height: buttons.standard,
      justifyContent: 'center',
      zIndex: 1,
    },
    color: button.primary.background.unfocused,
  }),
);

interface PointerBackButtonProps {
  readonly onPress: () => void;
  readonly style?: StyleProp;
}

/** A way out for the mouse. Keys have one of their own, and never come here. */
export function PointerBackButton({ onPress, style }: PointerBackButtonProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  if (!isMouseAvailable) return null;
  return (
    <Interactive
      mouseOnly
      testID="button_pointer_back"
      accessibilityLabel={t('common.back')}
      style={[styles.button, style]}
      onPress={onPress}
    >
      <Icon type={IconType.BackSTB} size={backButton.size} color={styles.color} />
    </Interactive>
  );
}
