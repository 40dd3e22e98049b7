import type { ReactNode } from 'react';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { createStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../foundation/theme/StylesUpdater';

export interface DoubleBackgroundProps {
  /** How far the body reaches up over the top block's edge. */
  readonly overlap?: number;
  readonly topStyle?: StyleProp;
  readonly topChild?: ReactNode;
  readonly bottomStyle?: StyleProp;
  readonly bottomChild?: ReactNode;
}

const RADIUS = 30;

const stylesUpdater = new StylesUpdater(({ doubleBackground }) =>
  createStyles({
    top: { backgroundColor: doubleBackground.top, borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS },
    bottom: { backgroundColor: doubleBackground.bottom },
  }),
);

/** Two blocks in its parent's layout: a top one with curved lower corners, and the body. */
export function DoubleBackground({ overlap = 0, ...props }: DoubleBackgroundProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <>
      <View style={[styles.top, props.topStyle, { paddingBottom: overlap, marginBottom: -overlap }]}>
        {props.topChild}
      </View>
      <View style={[styles.bottom, props.bottomStyle]}>{props.bottomChild}</View>
    </>
  );
}
