import { memo } from 'react';
import { isWebTV } from '../../../platform/flags';
import { createStyles } from '../../foundation/theme/createStyles';
import type { ZorvanBaseTextProps } from './ZorvanBaseText';
import { ZorvanBaseText } from './ZorvanBaseText';

export interface ZorvanTextProps extends ZorvanBaseTextProps {
  /** By the rules of the interface's language. */
  readonly upperCase?: boolean;
  /** On Android, cuts the text to `numberOfLines` by measuring it. */
  readonly customEllipsizeEnabled?: boolean;
}

// The browser takes the rules from the document's language, and a screen reader still gets words, not letters.
const styles = createStyles({ upperCase: { textTransform: 'uppercase' } });

/** Has the theme's text colour unless its style names another. */
export const ZorvanText = memo(function ZorvanText({ upperCase, customEllipsizeEnabled, ...props }: ZorvanTextProps) {
  const { onPress, style } = props;
  return (
    <ZorvanBaseText
      {...props}
      onPress={isWebTV ? undefined : onPress}
      style={upperCase ? [styles.upperCase, style] : style}
    />
  );
});
