import { useLayoutEffect, useRef } from 'react';
import type { ViewProps } from '../../../ui/foundation/elements/View';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import type { BoxMotion } from './BoxMotion';
import type { Box } from './playerBoxes';

interface Props extends ViewProps {
  readonly box: Box;
  readonly motion: BoxMotion;
}

const styles = createStyles({ view: { position: 'absolute', overflow: 'hidden', transformOrigin: '0 0' } });

/** Stands where `box` says, and glides there from where `motion` has shown it last. */
export function BoxView({ box, motion, style, ...props }: Props) {
  const element = useRef<HTMLElement>(null);
  const { x, y, width, height } = box;
  useLayoutEffect(() => motion.rest(element.current, { x, y, width, height }), [motion, x, y, width, height]);
  return <View ref={element} style={[styles.view, style, { left: x, top: y, width, height }]} {...props} />;
}
