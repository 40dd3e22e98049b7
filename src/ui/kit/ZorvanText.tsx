import type { TextProps, TextStyle } from 'react-native';
import { Text } from 'react-native';
import { useRtl } from '../foundation/hooks/useRtl';
import { TextType } from '../foundation/text/TextType';
import { getFontStyle } from '../foundation/text/textStyles';
import { createStyles } from '../foundation/theme/createStyles';

export interface ZorvanTextProps extends TextProps {
  readonly textType?: TextType;
  readonly upperCase?: boolean;
}

// A text runs in the direction of its own letters, but lines up with the layout.
const styles = createStyles({
  ltr: { color: 'inherit', textAlign: 'left' },
  rtl: { color: 'inherit', textAlign: 'right' },
  upperCase: { textTransform: 'uppercase' },
});

const typeStyles: { [Type in TextType]?: TextStyle } = {};

function getTypeStyle(textType: TextType): TextStyle {
  typeStyles[textType] ??= createStyles({ text: getFontStyle(textType) }).text;
  return typeStyles[textType];
}

/** Has the theme's text colour unless its style names another. */
export function ZorvanText({ textType = TextType.Body, upperCase, style, ...props }: ZorvanTextProps) {
  const base = useRtl() ? styles.rtl : styles.ltr;
  return <Text {...props} style={[base, getTypeStyle(textType), upperCase && styles.upperCase, style]} />;
}
