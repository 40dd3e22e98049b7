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
import { laterCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import type { Locale } from '../../../i18n/locale';
import { getLocale, onLocaleChange } from '../../../i18n/locale';
import type { FontFiles } from './FontStyle';
import { BaseFontStyle, FontFamily } from './FontStyle';
import { fontManager } from './fontManager';

const LATIN = 'U+0000-00FF,U+0131,U+0152-0153,U+02BB-02BC,U+02C6,U+02DA,U+02DC,U+2000-206F,U+20AC,U+2122,U+2212';
const HEBREW = 'U+0590-05FF,U+20AA,U+25CC,U+FB1D-FB4F';

/** An operator may word the application in any other. */
const LANGUAGES_WITH_LETTERS = /^(de|en|es|fr|he|it|nl|pt)\b/;

const FIRA: FontFiles = {
  light: fira300,
  regular: fira400,
  medium: fira500,
  semiBold: fira600,
  bold: fira700,
  extraBold: fira700,
  extraCondensed: firaCondensed,
};

const RUBIK: FontFiles = {
  light: rubik300,
  regular: rubik400,
  medium: rubik500,
  semiBold: rubik600,
  bold: rubik700,
  extraBold: rubik800,
  extraCondensed: rubik400,
};

const RUBIK_HEBREW: FontFiles = {
  light: hebrew300,
  regular: hebrew400,
  medium: hebrew500,
  semiBold: hebrew600,
  bold: hebrew700,
  extraBold: hebrew800,
  extraCondensed: hebrew400,
};

const addFurtherLetters = laterCode(async () => {
  const { furtherLetters } = await import('./furtherLetters');
  for (const { files, unicodeRange } of furtherLetters) {
    for (const family of Object.values(FontFamily)) registerFaces(family, files[family], unicodeRange);
  }
});

/**
 * Makes the faces known, and lets the family follow the language from now on. A file is fetched only when a text needs
 * it, and until it has come the text shows in the system's font.
 */
export function registerFonts(): void {
  registerFaces(FontFamily.LTRFont, FIRA, LATIN);
  registerFaces(FontFamily.RTLFont, RUBIK, LATIN);
  // In both families: a title may be in another script than the interface.
  for (const family of Object.values(FontFamily)) registerFaces(family, RUBIK_HEBREW, HEBREW);
  followLanguage(getLocale());
  onLocaleChange(followLanguage);
}

function followLanguage({ language }: Locale): void {
  fontManager.setFontFamily(language);
  if (LANGUAGES_WITH_LETTERS.test(language)) return;
  addFurtherLetters().catch((error) => Log.warn('fonts', 'The letters of this language are the system’s', error));
}

function registerFaces(family: FontFamily, files: FontFiles, unicodeRange: string): void {
  const registered = new Set<string>();
  for (const style of Object.values(BaseFontStyle)) {
    const name = fontManager.getFontFaceName(style, family);
    if (registered.has(name)) continue;
    registered.add(name);
    document.fonts.add(new FontFace(name, `url("${files[style]}")`, { unicodeRange, display: 'swap' }));
  }
}
