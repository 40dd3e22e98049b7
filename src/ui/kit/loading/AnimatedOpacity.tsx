/*
 * Wraps children in a view whose opacity changes through a CSS transition.
 */
import type { ReactNode } from 'react';
import { motion } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles } from '../../foundation/theme/createStyles';

interface Props {
  readonly opacity: number;
  readonly style?: StyleProp;
  readonly children?: ReactNode;
}

const styles = createStyles({
  fading: { transitionProperty: 'opacity', transitionDuration: `${motion.regularMs}ms` },
  untouchable: { pointerEvents: 'none' },
});

/** Fades to each new opacity. At 0 it lets touches through. */
export function AnimatedOpacity({ opacity, style, children }: Props) {
  // `opacity` follows `style`, so the caller's style can't override it. Touches pass from the
  // start of a fade to 0, not its end, and the children stay mounted.
  return <View style={[styles.fading, style, { opacity }, opacity === 0 && styles.untouchable]}>{children}</View>;
}
