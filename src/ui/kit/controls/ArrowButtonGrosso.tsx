import { memo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { FocusParent } from '../focus/FocusParent';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { ArrowButtonTheme, ArrowButtonType } from './ArrowButtonTheme';
import { arrowSelector } from './arrowSelectorForm';

interface Props {
  readonly type: ArrowButtonType;
  readonly theme?: ArrowButtonTheme;
  readonly disabled?: boolean;
  readonly onPress?: () => void;
}

// The drawing fills half of its box, which is too little to be seen from afar.
const ICON_SIZE = 1.5 * arrowSelector.arrowSize;

const stylesUpdater = new LaterStylesUpdater(({ arrowSelector: { bigScreen } }) => ({
  iconColors: bigScreen.icon,
  ...createStyles({
    circle: {
      width: arrowSelector.width,
      height: arrowSelector.height,
      borderRadius: arrowSelector.height / 2,
      borderWidth: dimensions.button.selected.borderWidth,
      alignItems: 'center',
      justifyContent: 'center',
    },
    primary: { backgroundColor: bigScreen.iconBackground.primary, borderColor: bigScreen.border.primary },
    secondary: { backgroundColor: bigScreen.iconBackground.secondary, borderColor: bigScreen.border.secondary },
    focused: { backgroundColor: bigScreen.iconBackground.focused },
    off: { opacity: dimensions.opacity.xlow },
  }),
}));

export const ArrowButtonGrosso = memo(function ArrowButtonGrosso(props: Props) {
  const { type, theme = ArrowButtonTheme.Primary, disabled, onPress } = props;
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const isLeft = type === ArrowButtonType.Left;
  return (
    <FocusParent debugName="ArrowButton" style={disabled && styles.off}>
      <Interactive
        testID={`button_arrow_${type}`}
        accessibilityLabel={t(isLeft ? 'common.previous' : 'common.next')}
        disabled={disabled}
        style={[styles.circle, styles[theme]]}
        styleFocused={styles.focused}
        onPress={onPress}
      >
        {(isFocused) => (
          <Icon
            type={isLeft ? IconType.ArrowLeft : IconType.ArrowRight}
            size={ICON_SIZE}
            color={styles.iconColors[isFocused ? 'focused' : theme]}
          />
        )}
      </Interactive>
    </FocusParent>
  );
});
