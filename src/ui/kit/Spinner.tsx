/*
 * Draws a ring with one side in full colour and turns it by a CSS animation, without a timer or
 * state. The size sets both the box and the thickness of the ring, and the colour is the caller's
 * or else the theme's.
 */
import { useTranslation } from '../../i18n/useTranslation';
import { createKeyframes } from '../foundation/animation/browserMotion';
import { dimensions } from '../foundation/dimensions';
import { View } from '../foundation/elements/View';
import { transparent } from '../foundation/theme/color';
import { createStyles } from '../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../foundation/theme/StylesUpdater';

/**
 * Only the end is given: the turn starts from the element's own position, and 360 degrees looks
 * the same as 0, so the loop shows no jump.
 */
const turn = createKeyframes({ '100%': { transform: 'rotate(360deg)' } });

const stylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    color: colors.defaultColors.spinner.default,
    // Turned by the compositor, so it keeps turning while the script is busy.
    ring: {
      borderRadius: dimensions.radius.max,
      animationName: turn,
      animationDuration: '900ms',
      animationTimingFunction: 'linear',
      animationIterationCount: 'infinite',
    },
  }),
);

export function Spinner({ size = dimensions.icon.large, color }: { readonly size?: number; readonly color?: string }) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const arcColor = color ?? styles.color;
  // The border is an eleventh of the size but at least 2: a size of 44 gives 4, while 16 would
  // round to 1 and gets 2.
  const look = {
    width: size,
    height: size,
    borderWidth: Math.max(2, Math.round(size / 11)),
    borderColor: transparent(arcColor, dimensions.opacity.xxlow),
    borderTopColor: arcColor,
  };
  return <View role="progressbar" aria-label={t('common.loading')} testID="spinner" style={[styles.ring, look]} />;
}
