import { NavigationContext } from '@react-navigation/core';
import type { Ref } from 'react';
import { useContext } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { thumbSlop } from '../controls/thumbSlop';
import { FocusParent } from '../focus/FocusParent';
import type { InteractiveHandle } from '../Interactive';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';

export interface BackButtonProps {
  readonly size?: number;
  /** Answers true when it has handled the press; otherwise the navigator goes back. */
  readonly onPress?: () => unknown;
  readonly onFocus?: () => void;
  readonly onBlur?: () => void;
  /** For a button outside any navigator. */
  readonly navigation?: { goBack(): void };
  readonly style?: StyleProp;
  readonly hasTVPreferredFocus?: boolean;
  readonly ref?: Ref<InteractiveHandle>;
}

const { backButton } = dimensions;

const stylesUpdater = new StylesUpdater(({ button }) =>
  createStyles({
    corner: { position: 'absolute', top: backButton.top, start: backButton.left, zIndex: 1 },
    focused: { transform: 'scale(1.3)' },
    focusedColor: button.primary.background.focused,
    unfocusedColor: button.primary.background.unfocused,
  }),
);

/** The arrow in the upper corner of a big screen. */
export function BackButton({ size = backButton.size, onPress, navigation, style, ...props }: BackButtonProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const navigator = useContext(NavigationContext) ?? navigation;
  const square = { width: size, height: size };
  return (
    <FocusParent debugName="BackButton" style={[styles.corner, square, style]}>
      <Interactive
        {...props}
        testID="button_back"
        accessibilityLabel={t('common.back')}
        hitSlop={thumbSlop(size, size)}
        style={square}
        styleFocused={styles.focused}
        onPress={() => onPress?.() === true || navigator?.goBack()}
      >
        {(isFocused) => (
          <Icon
            type={isFocused ? IconType.BackSTBFocused : IconType.BackSTB}
            size={size}
            color={isFocused ? styles.focusedColor : styles.unfocusedColor}
          />
        )}
      </Interactive>
    </FocusParent>
  );
}
