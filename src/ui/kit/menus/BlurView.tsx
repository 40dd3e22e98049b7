import type { ReactNode } from 'react';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { transparent } from '../../foundation/theme/color';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';

const blurAmount = 10;

const stylesUpdater = new StylesUpdater(({ mainMenu }) =>
  createStyles({
    // The tint keeps texts readable over a bright picture, and is all that engines without the filter show.
    blur: {
      backdropFilter: `blur(${blurAmount}px)`,
      backgroundColor: transparent(mainMenu.background, dimensions.opacity.high),
    },
  }),
);

export function BlurView({ style, children }: { readonly style?: StyleProp; readonly children?: ReactNode }) {
  return <View style={[useStyles(stylesUpdater).blur, style]}>{children}</View>;
}
