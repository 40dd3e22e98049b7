import fira300 from '@fontsource/fira-sans/files/fira-sans-latin-300-normal.woff2';
import fira400 from '@fontsource/fira-sans/files/fira-sans-latin-400-normal.woff2';
import fira500 from '@fontsource/fira-sans/files/fira-sans-latin-500-normal.woff2';
import fira600 from '@fontsource/fira-sans/files/fira-sans-latin-600-normal.woff2';
import fira700 from '@fontsource/fira-sans/files/fira-sans-latin-700-normal.woff2';
import firaCondensed from '@fontsource/fira-sans-extra-condensed/files/fira-sans-extra-condensed-latin-400-normal.woff2';
import hebrew300 from '@fontsource/rubik/files/rubik-hebrew-300-normal.woff2';
import hebrew400 from '@fontsource/rubik/files/rubik-hebrew-400-normal.woff2';
import hebrew500 from '@fontsource/rubik/files/rubik-hebrew-500-normal.woff2';
import hebrew600 from '@fontsource/rubik/files/rubik-hebrew-600-normal.woff2';
import hebrew700 from '@fontsource/rubik/files/rubik-hebrew-700-normal.woff2';
import hebrew800 from '@fontsource/rubik/files/rubik-hebrew-800-normal.woff2';
import rubik300 from '@fontsource/rubik/files/rubik-latin-300-normal.woff2';
import rubik400 from '@fontsource/rubik/files/rubik-latin-400-normal.woff2';
import rubik500 from '@fontsource/rubik/files/rubik-latin-500-normal.woff2';
import rubik600 from '@fontsource/rubik/files/rubik-latin-600-normal.woff2';
import rubik700 from '@fontsource/rubik/files/rubik-latin-700-normal.woff2';
import rubik800 from '@fontsource/rubik/files/rubik-latin-800-normal.woff2';
import { getLocale, onLocaleChange } from '../../../i18n/locale';
import { BaseFontStyle, FontFamily } from './FontStyle';
import { fontManager } from './fontManager';

const LATIN = 'U+0000-00FF,U+0131,U+0152-0153,U+02BB-02BC,U+02C6,U+02DA,U+02DC,U+2000-206F,U+20AC,U+2122,U+2212';
const HEBREW = 'U+0590-05FF,U+20AA,U+25CC,U+FB1D-FB4F';

const FILES: Record<BaseFontStyle, Record<FontFamily | 'hebrew', string>> = {
  light: { LTRFont: fira300, RTLFont: rubik300, hebrew: hebrew300 },
  regular: { LTRFont: fira400, RTLFont: rubik400, hebrew: hebrew400 },
  medium: { LTRFont: fira500, RTLFont: rubik500, hebrew: hebrew500 },
  semiBold: { LTRFont: fira600, RTLFont: rubik600, hebrew: hebrew600 },
  bold: { LTRFont: fira700, RTLFont: rubik700, hebrew: hebrew700 },
  extraBold: { LTRFont: fira700, RTLFont: rubik800, hebrew: hebrew800 },
  extraCondensed: { LTRFont: firaCondensed, RTLFont: rubik400, hebrew: hebrew400 },
};

/**
 * Makes the faces known, and lets the family follow the language from now on. A file is fetched only when a text needs
 * it, and until it has come the text shows in the system's font.
 */
export function registerFonts(): void {
  for (const family of Object.values(FontFamily)) registerFamily(family);
  fontManager.setFontFamily(getLocale().language);
  onLocaleChange(({ language }) => fontManager.setFontFamily(language));
}

function registerFamily(family: FontFamily): void {
  const registered = new Set<string>();
  for (const style of Object.values(BaseFontStyle)) {
    const name = fontManager.getFontFaceName(style, family);
    if (registered.has(name)) continue;
    registered.add(name);
    addFace(name, FILES[style][family], LATIN);
    // Fira Sans has no Hebrew letters, so Hebrew titles in other languages take Rubik's too.
    addFace(name, FILES[style].hebrew, HEBREW);
  }
}

function addFace(name: string, url: string, unicodeRange: string): void {
  document.fonts.add(new FontFace(name, `url("${url}")`, { unicodeRange, display: 'swap' }));
}
