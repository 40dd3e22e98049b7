import { useMemo } from 'react';
import { TextType } from './TextType';
import { getFontStyle, getTextStyle } from './textStyles';
import { useFontFamily } from './useFont';

/** For text inputs, which no text component draws. */
export function useTextStyle(textType: TextType) {
  const fontFamily = useFontFamily();
  // biome-ignore lint/correctness/useExhaustiveDependencies: both functions read the present family
  return useMemo(
    () => ({ ...getTextStyle({ textType }), minHeight: getFontStyle(TextType.Input).lineHeight }),
    [textType, fontFamily],
  );
}
