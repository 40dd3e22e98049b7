import fira400 from '@fontsource/fira-sans/files/fira-sans-latin-400-normal.woff2';
import fira500 from '@fontsource/fira-sans/files/fira-sans-latin-500-normal.woff2';
import fira700 from '@fontsource/fira-sans/files/fira-sans-latin-700-normal.woff2';
import hebrew400 from '@fontsource/rubik/files/rubik-hebrew-400-normal.woff2';
import hebrew500 from '@fontsource/rubik/files/rubik-hebrew-500-normal.woff2';
import hebrew700 from '@fontsource/rubik/files/rubik-hebrew-700-normal.woff2';
import rubik400 from '@fontsource/rubik/files/rubik-latin-400-normal.woff2';
import rubik500 from '@fontsource/rubik/files/rubik-latin-500-normal.woff2';
import rubik700 from '@fontsource/rubik/files/rubik-latin-700-normal.woff2';

const LATIN = 'U+0000-00FF,U+0131,U+0152-0153,U+02BB-02BC,U+02C6,U+02DA,U+02DC,U+2000-206F,U+20AC,U+2122,U+2212';
const HEBREW = 'U+0590-05FF,U+20AA,U+25CC,U+FB1D-FB4F';

const FACES = [
  { family: 'FiraSans', unicodeRange: LATIN, files: { 400: fira400, 500: fira500, 700: fira700 } },
  { family: 'Rubik', unicodeRange: LATIN, files: { 400: rubik400, 500: rubik500, 700: rubik700 } },
  { family: 'Rubik', unicodeRange: HEBREW, files: { 400: hebrew400, 500: hebrew500, 700: hebrew700 } },
];

/** A file is fetched only when a text needs it, and until it has come the text shows in the system's font. */
export function registerFonts(): void {
  for (const { family, unicodeRange, files } of FACES) {
    for (const [weight, url] of Object.entries(files)) {
      document.fonts.add(new FontFace(family, `url("${url}")`, { weight, unicodeRange, display: 'swap' }));
    }
  }
}

/** Fira Sans has no Hebrew letters, so Rubik stands behind it for Hebrew titles in other languages. */
export function getFontFamily(language: string): string {
  return language === 'he' ? 'Rubik, sans-serif' : 'FiraSans, Rubik, sans-serif';
}
