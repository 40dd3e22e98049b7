import type { TextProps, TextStyle } from 'react-native';
import { Text } from 'react-native';
import { useRtl } from '../foundation/hooks/useRtl';
import { TextType } from '../foundation/text/TextType';
import { getTextStyle } from '../foundation/text/textStyles';
import { useFontFamily } from '../foundation/text/useFont';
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

const typeStyles: Record<string, TextStyle> = {};

function useTypeStyle(textType: TextType): TextStyle {
  const key = useFontFamily() + textType;
  typeStyles[key] ??= createStyles({ text: getTextStyle({ textType }) }).text;
  return typeStyles[key];
}

/** Has the theme's text colour unless its style names another. */
export function ZorvanText({ textType = TextType.Body, upperCase, style, ...props }: ZorvanTextProps) {
  const base = useRtl() ? styles.rtl : styles.ltr;
  return <Text {...props} style={[base, useTypeStyle(textType), upperCase && styles.upperCase, style]} />;
}
