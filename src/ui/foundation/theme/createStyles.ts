import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';

type Style = ViewStyle | TextStyle | ImageStyle;

/** Style objects, and colours that a component hands on as properties. */
export type StyleRecord = Record<string, Style | string>;

/**
 * Compiles the style objects to CSS classes; they stay readable. Write `start`, `marginStart` and `paddingEnd`
 * rather than left and right: they are mirrored in a right-to-left layout, also on engines without logical CSS.
 */
export function createStyles<Styles extends StyleRecord>(styles: Styles): Styles {
  for (const style of Object.values(styles)) {
    if (typeof style !== 'string') StyleSheet.create({ style });
  }
  return styles;
}

export const defaultStyles = createStyles({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  /** Hides the browser's focus ring. Its width makes a repaint reach the edge pixels that a scaled canvas blurs. */
  noOutline: { outlineWidth: 2, outlineStyle: 'solid', outlineColor: 'transparent' },
  flex1: { flex: 1 },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});
