/*
 * Lays a dark shade with a spinner over its parent, faded in and out by `AnimatedOpacity`.
 */
import { dimensions } from '../../foundation/dimensions';
import { constColors } from '../../foundation/theme/baseColors';
import { transparent } from '../../foundation/theme/color';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { Spinner } from '../Spinner';
import { AnimatedOpacity } from './AnimatedOpacity';

/**
 * The colour itself is translucent; a lower opacity of the view would dim the spinner, too.
 */
const styles = createStyles({ shade: { backgroundColor: transparent(constColors.black, dimensions.opacity.xlow) } });

/** Dims its parent and takes its touches, while `visible`. */
export function ActivityIndicatorOverlay({ visible }: { readonly visible?: boolean }) {
  // On hiding, the spinner goes at once while the shade still fades.
  return (
    <AnimatedOpacity opacity={visible ? 1 : 0} style={[defaultStyles.fill, defaultStyles.view, styles.shade]}>
      {visible && <Spinner />}
    </AnimatedOpacity>
  );
}
