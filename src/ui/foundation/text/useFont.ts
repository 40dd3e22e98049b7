import { useSyncExternalStore } from 'react';
import type { FontFamily, FontStyle } from './FontStyle';
import { FontManagerEvent, fontManager, getFont } from './fontManager';

export const onFontFamilyChange = (listener: () => void) =>
  fontManager.on(FontManagerEvent.FontFamilyChanged, listener);

const getFontFamily = () => fontManager.getFontFamily();

/** Renders anew when a change of language brings the other family. */
export function useFontFamily(): FontFamily {
  return useSyncExternalStore(onFontFamilyChange, getFontFamily);
}

export function useFont(style: FontStyle): string {
  useFontFamily();
  return getFont(style);
}
