import { useState } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { useRtl } from '../../foundation/hooks/useRtl';
import { TextType } from '../../foundation/text/TextType';
import { getLineHeight } from '../../foundation/text/textStyles';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { resolveInputStyle } from './TextInput';
import { focusableTextInputStylesUpdater } from './textInputStyles';

interface Props {
  /** Stands in it while it is empty. */
  readonly label: string;
  readonly numberOfLines?: number;
  readonly testID?: string;
  readonly onChangeText: (text: string) => void;
}

const { inputs, inputBorderRadius, margins } = dimensions;
const lineHeight = getLineHeight(TextType.Input);

/** A text of several lines, in the touch interface: it has no part in the focus engine. */
export function TextArea({ label, numberOfLines = 4, testID, onChangeText }: Props) {
  const styles = useStyles(focusableTextInputStylesUpdater);
  const [isFocused, setIsFocused] = useState(false);
  const shape = {
    flexShrink: 0,
    height: numberOfLines * lineHeight + 2 * inputs.padding,
    marginVertical: margins.large,
    padding: inputs.padding,
    borderRadius: inputBorderRadius,
    lineHeight,
  };
  const look = isFocused
    ? [styles.focusedTouchable, styles.focusedInput]
    : [styles.unfocusedTouchable, styles.unfocusedInput];
  const { className, style } = resolveInputStyle([styles.input, shape, look], useRtl());
  const { color } = isFocused ? styles.focusedPlaceholder : styles.unfocusedPlaceholder;
  const ownStyle: Readonly<Record<string, string | undefined>> = { ...style, resize: 'none', '--placeholder': color };
  return (
    <textarea
      dir="auto"
      aria-label={label}
      placeholder={label}
      data-testid={testID}
      className={`text-input ${className}`}
      style={ownStyle}
      onChange={(event) => onChangeText(event.currentTarget.value)}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
    />
  );
}
