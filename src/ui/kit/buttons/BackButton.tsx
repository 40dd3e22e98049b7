import { NavigationContext } from '@react-navigation/core';
import type { Ref } from 'react';
import { useContext } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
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
  /** Without the focus. Over a moving picture it is white, also in a light look. */
  readonly color?: string;
  readonly hasTVPreferredFocus?: boolean;
  /** Keys have a way of their own. */
  readonly mouseOnly?: boolean;
  readonly ref?: Ref<InteractiveHandle>;
}

const { backButton } = dimensions;

const stylesUpdater = new StylesUpdater(({ button }) =>
  createStyles({
    corner: { position: 'absolute', top: backButton.top, start: backButton.left, zIndex: 1 },
    button: { alignItems: 'center', justifyContent: 'center' },
    focusedColor: button.primary.background.focused,
    unfocusedColor: button.primary.background.unfocused,
  }),
);

/** The arrow in the upper corner of a big screen. */
export function BackButton({ size = backButton.size, onPress, navigation, style, color, ...props }: BackButtonProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const navigator = useContext(NavigationContext) ?? navigation;
  const room = Math.max(size, dimensions.buttons.standard);
  const square = { width: room, height: room };
  return (
    <FocusParent debugName="BackButton" style={[styles.corner, square, { margin: (size - room) / 2 }, style]}>
      <Interactive
        {...props}
        testID="button_back"
        accessibilityLabel={t('common.back')}
        style={[styles.button, square]}
        onPress={() => onPress?.() === true || navigator?.goBack()}
      >
        {(isFocused) => (
          <Icon
            type={isFocused ? IconType.BackSTBFocused : IconType.BackSTB}
            size={size}
            color={isFocused ? styles.focusedColor : (color ?? styles.unfocusedColor)}
          />
        )}
      </Interactive>
    </FocusParent>
  );
}
