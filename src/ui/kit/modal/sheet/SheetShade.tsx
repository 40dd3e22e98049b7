import { useMemo } from 'react';
import type { AnimatedNode } from '../../../foundation/animation/AnimatedValue';
import { ZorvanAnimated } from '../../../foundation/animation/ZorvanAnimated';
import { createStyles, defaultStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../foundation/theme/StylesUpdater';

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({ shade: { ...defaultStyles.fill, backgroundColor: popup.overlay.background, pointerEvents: 'none' } }),
);

interface Props {
  readonly positionDelta: AnimatedNode;
  readonly sheetHeight: number | undefined;
}

/** The dimming behind a sheet, which fades as that is dragged away. */
export function SheetShade({ positionDelta, sheetHeight }: Props) {
  const opacity = useMemo(
    () => positionDelta.map((delta) => (sheetHeight ? Math.max(0, 1 - delta / sheetHeight) : 1)),
    [positionDelta, sheetHeight],
  );
  return <ZorvanAnimated.View style={[useStyles(stylesUpdater).shade, { opacity }]} />;
}
