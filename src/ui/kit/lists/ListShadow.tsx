import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { transparent } from '../../foundation/theme/color';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';

export enum ListShadowPosition {
  Top = 'top',
  Bottom = 'bottom',
}

const stylesUpdater = new StylesUpdater(({ backgroundGradient: { start } }) => {
  const towards = (edge: string) => `linear-gradient(to ${edge}, ${transparent(start, 0)}, ${start})`;
  // More than 40 would hide the title that peeps out below a banner.
  const shadow = { position: 'absolute', start: 0, end: 0, height: 40, pointerEvents: 'none' } as const;
  return createStyles({
    top: { ...shadow, top: 0, backgroundImage: towards('top') },
    bottom: { ...shadow, bottom: 0, backgroundImage: towards('bottom') },
  });
});

interface ListShadowProps {
  readonly direction: ListShadowPosition;
  readonly style?: StyleProp;
}

/** Lets what scrolls out of a list fade into the screen. Stands after the list, in the same parent. */
export function ListShadow({ direction, style }: ListShadowProps) {
  return <View style={[useStyles(stylesUpdater)[direction], style]} />;
}
