import cyrillic300 from '@fontsource/fira-sans/files/fira-sans-cyrillic-300-normal.woff2';
import cyrillic400 from '@fontsource/fira-sans/files/fira-sans-cyrillic-400-normal.woff2';
import cyrillic500 from '@fontsource/fira-sans/files/fira-sans-cyrillic-500-normal.woff2';
import cyrillic600 from '@fontsource/fira-sans/files/fira-sans-cyrillic-600-normal.woff2';
import cyrillic700 from '@fontsource/fira-sans/files/fira-sans-cyrillic-700-normal.woff2';
import greek300 from '@fontsource/fira-sans/files/fira-sans-greek-300-normal.woff2';
import greek400 from '@fontsource/fira-sans/files/fira-sans-greek-400-normal.woff2';
import greek500 from '@fontsource/fira-sans/files/fira-sans-greek-500-normal.woff2';
import greek600 from '@fontsource/fira-sans/files/fira-sans-greek-600-normal.woff2';
import greek700 from '@fontsource/fira-sans/files/fira-sans-greek-700-normal.woff2';
import cyrillicCondensed from '@fontsource/fira-sans-extra-condensed/files/fira-sans-extra-condensed-cyrillic-400-normal.woff2';
import greekCondensed from '@fontsource/fira-sans-extra-condensed/files/fira-sans-extra-condensed-greek-400-normal.woff2';
import type { FontFiles } from './FontStyle';

const CYRILLIC: FontFiles = {
  light: cyrillic300,
  regular: cyrillic400,
  medium: cyrillic500,
  semiBold: cyrillic600,
  bold: cyrillic700,
  extraBold: cyrillic700,
  extraCondensed: cyrillicCondensed,
};

const GREEK: FontFiles = {
  light: greek300,
  regular: greek400,
  medium: greek500,
  semiBold: greek600,
  bold: greek700,
  extraBold: greek700,
  extraCondensed: greekCondensed,
};

/** Fira Sans has letters for them; both families take these. */
export const furtherScripts = [
  { files: CYRILLIC, unicodeRange: 'U+0301,U+0400-045F,U+0490-0491,U+04B0-04B1,U+2116' },
  { files: GREEK, unicodeRange: 'U+0370-03FF' },
];
