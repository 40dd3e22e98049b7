import { memo } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { FocusParent } from '../focus/FocusParent';
import { ZorvanText } from '../text/ZorvanText';
import { ArrowButtonGrosso } from './ArrowButtonGrosso';
import { ArrowButtonType } from './ArrowButtonTheme';
import type { ArrowSelectorFormProps } from './arrowSelectorForm';
import { arrowSelector } from './arrowSelectorForm';

const stylesUpdater = new LaterStylesUpdater((colors) =>
  createStyles({
    row: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignItems: 'center',
      minHeight: arrowSelector.height,
    },
    field: {
      height: arrowSelector.height,
      marginHorizontal: dimensions.margins.large,
      paddingHorizontal: dimensions.margins.medium,
      borderRadius: dimensions.radius.max,
      borderWidth: dimensions.button.selected.borderWidth,
      borderColor: colors.button.primary.text.unfocused,
      alignItems: 'center',
      justifyContent: 'center',
    },
    text: { color: colors.arrowSelector.text },
    off: { opacity: dimensions.opacity.xlow },
  }),
);

export const ArrowSelectorGrosso = memo(function ArrowSelectorGrosso(props: ArrowSelectorFormProps) {
  const { disabled, textFieldWidth = 280 } = props;
  const styles = useStyles(stylesUpdater);
  return (
    <FocusParent debugName="ArrowSelector" style={[props.style, styles.row]}>
      <ArrowButtonGrosso
        type={ArrowButtonType.Left}
        disabled={disabled || props.arrowLeftDisabled}
        onPress={props.onArrowPressLeft}
      />
      {!props.displayOnlyArrows && (
        <View style={[styles.field, disabled && styles.off, { width: textFieldWidth }]}>
          <ZorvanText textType={TextType.GuardTime} numberOfLines={1} style={styles.text}>
            {props.displayValue}
          </ZorvanText>
        </View>
      )}
      <ArrowButtonGrosso
        type={ArrowButtonType.Right}
        disabled={disabled || props.arrowRightDisabled}
        onPress={props.onArrowPressRight}
      />
    </FocusParent>
  );
});
