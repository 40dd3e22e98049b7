import type { ReactNode } from 'react';
import { useSyncExternalStore } from 'react';
import { isBigScreen } from '../../platform/flags';
import { View } from './elements/View';
import { RtlContext } from './hooks/useRtl';
import { getScreenInfo, onScreenResize } from './screenInfo';
import { FontStyle } from './text/FontStyle';
import { getFont } from './text/fontManager';
import { createStyles } from './theme/createStyles';
import { StylesUpdater, useStyles } from './theme/StylesUpdater';

interface CanvasProps {
  readonly isRtl: boolean;
  readonly children: ReactNode;
}

const stylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    canvas: {
      position: 'absolute',
      top: 0,
      left: 0,
      width: '100%',
      height: '100%',
      overflow: 'hidden',
      // One flat colour: a full-screen gradient takes a television up to two seconds for each repaint.
      backgroundColor: colors.backgroundGradient.start,
      color: colors.defaultColors.text,
      fontFamily: getFont(FontStyle.Regular),
      transformOrigin: '0 0',
      userSelect: 'none',
    },
  }),
);

/** The surface that everything is drawn on: it fills the window and sets scale, direction and font family. */
export function Canvas({ isRtl, children }: CanvasProps) {
  const styles = useStyles(stylesUpdater);
  const { size, scale } = useSyncExternalStore(onScreenResize, getScreenInfo);
  return (
    <View dir={isRtl ? 'rtl' : 'ltr'} style={[styles.canvas, isBigScreen && { ...size, transform: [{ scale }] }]}>
      <RtlContext value={isRtl}>{children}</RtlContext>
    </View>
  );
}
