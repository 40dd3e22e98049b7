import { memo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { ZorvanText } from '../text/ZorvanText';
import { ArrowButtonType } from './ArrowButtonTheme';
import type { ArrowSelectorFormProps } from './arrowSelectorForm';
import { arrowSelector } from './arrowSelectorForm';
import { thumbSlop } from './thumbSlop';

const { margins } = dimensions;
const ARROWS_WIDTH = 2 * (arrowSelector.arrowSize + 2 * margins.xsmall);

const stylesUpdater = new LaterStylesUpdater((colors) =>
  createStyles({
    row: {
      height: arrowSelector.height,
      borderRadius: dimensions.radius.max,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.arrowSelector.mobile.background,
    },
    text: { color: colors.arrowSelector.text, textAlign: 'center' },
    half: {
      position: 'absolute',
      width: '50%',
      height: '100%',
      paddingHorizontal: margins.small,
      justifyContent: 'center',
    },
    left: { start: 0, alignItems: 'flex-start' },
    right: { end: 0, alignItems: 'flex-end' },
    off: { opacity: dimensions.opacity.xlow },
  }),
);

/** Each half of the control is the touch area of its arrow. */
export const ArrowSelectorPiccolo = memo(function ArrowSelectorPiccolo(props: ArrowSelectorFormProps) {
  const { disabled, textFieldWidth = 110 } = props;
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();

  const drawHalf = (type: ArrowButtonType, isOff: boolean, onPress: () => void) => {
    const isLeft = type === ArrowButtonType.Left;
    const icon = isLeft ? IconType.ArrowLeft : IconType.ArrowRight;
    return (
      <Interactive
        testID={`button_arrow_${type}`}
        accessibilityLabel={t(isLeft ? 'common.previous' : 'common.next')}
        disabled={isOff}
        hitSlop={thumbSlop(arrowSelector.height)}
        style={[styles.half, styles[type], isOff && styles.off]}
        onPress={onPress}
      >
        <Icon type={icon} size={arrowSelector.arrowSize} color={styles.text.color} />
      </Interactive>
    );
  };

  return (
    <View style={props.style}>
      <View style={styles.row}>
        <ZorvanText
          textType={TextType.GuardTime}
          numberOfLines={1}
          style={[styles.text, disabled && styles.off, { width: textFieldWidth + ARROWS_WIDTH }]}
        >
          {props.displayValue}
        </ZorvanText>
        {drawHalf(ArrowButtonType.Left, disabled || props.arrowLeftDisabled, props.onArrowPressLeft)}
        {drawHalf(ArrowButtonType.Right, disabled || props.arrowRightDisabled, props.onArrowPressRight)}
      </View>
    </View>
  );
});
