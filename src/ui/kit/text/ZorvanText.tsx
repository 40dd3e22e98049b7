import type { ComponentType } from 'react';
import { lazy, memo, Suspense } from 'react';
import { Log } from '../../../core/log';
import { isAndroid, isWebTV } from '../../../platform/flags';
import { createStyles } from '../../foundation/theme/createStyles';
import type { ZorvanEllipsizedTextProps } from './ellipsis/ZorvanEllipsizedText';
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

// The platform's own ellipsis is a fair stand-in, while the chunk loads and if it never comes.
const EllipsizedText = lazy<ComponentType<ZorvanEllipsizedTextProps>>(async () => {
  try {
    return { default: (await import('./ellipsis/ZorvanEllipsizedText')).ZorvanEllipsizedText };
  } catch (error) {
    Log.warn('ZorvanText', 'The ellipsized text could not be loaded', error);
    return { default: ZorvanText };
  }
});

/** Has the theme's text colour unless its style names another. */
export const ZorvanText = memo(function ZorvanText({ upperCase, customEllipsizeEnabled, ...props }: ZorvanTextProps) {
  const { onPress, style, numberOfLines, children } = props;
  const plainText = (
    <ZorvanBaseText
      {...props}
      onPress={isWebTV ? undefined : onPress}
      style={upperCase ? [styles.upperCase, style] : style}
    />
  );
  if (!(isAndroid && customEllipsizeEnabled && numberOfLines && children && typeof children === 'string')) {
    return plainText;
  }
  return (
    <Suspense fallback={plainText}>
      <EllipsizedText {...props} numberOfLines={numberOfLines} upperCase={upperCase} webSubtype={undefined}>
        {children}
      </EllipsizedText>
    </Suspense>
  );
});
