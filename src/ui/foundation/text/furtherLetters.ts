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
import firaExtended300 from '@fontsource/fira-sans/files/fira-sans-latin-ext-300-normal.woff2';
import firaExtended400 from '@fontsource/fira-sans/files/fira-sans-latin-ext-400-normal.woff2';
import firaExtended500 from '@fontsource/fira-sans/files/fira-sans-latin-ext-500-normal.woff2';
import firaExtended600 from '@fontsource/fira-sans/files/fira-sans-latin-ext-600-normal.woff2';
import firaExtended700 from '@fontsource/fira-sans/files/fira-sans-latin-ext-700-normal.woff2';
import cyrillicCondensed from '@fontsource/fira-sans-extra-condensed/files/fira-sans-extra-condensed-cyrillic-400-normal.woff2';
import greekCondensed from '@fontsource/fira-sans-extra-condensed/files/fira-sans-extra-condensed-greek-400-normal.woff2';
import firaExtendedCondensed from '@fontsource/fira-sans-extra-condensed/files/fira-sans-extra-condensed-latin-ext-400-normal.woff2';
import rubikExtended300 from '@fontsource/rubik/files/rubik-latin-ext-300-normal.woff2';
import rubikExtended400 from '@fontsource/rubik/files/rubik-latin-ext-400-normal.woff2';
import rubikExtended500 from '@fontsource/rubik/files/rubik-latin-ext-500-normal.woff2';
import rubikExtended600 from '@fontsource/rubik/files/rubik-latin-ext-600-normal.woff2';
import rubikExtended700 from '@fontsource/rubik/files/rubik-latin-ext-700-normal.woff2';
import rubikExtended800 from '@fontsource/rubik/files/rubik-latin-ext-800-normal.woff2';
import type { FontFiles } from './FontStyle';
import { FontFamily } from './FontStyle';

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

const FIRA_EXTENDED: FontFiles = {
  light: firaExtended300,
  regular: firaExtended400,
  medium: firaExtended500,
  semiBold: firaExtended600,
  bold: firaExtended700,
  extraBold: firaExtended700,
  extraCondensed: firaExtendedCondensed,
};

const RUBIK_EXTENDED: FontFiles = {
  light: rubikExtended300,
  regular: rubikExtended400,
  medium: rubikExtended500,
  semiBold: rubikExtended600,
  bold: rubikExtended700,
  extraBold: rubikExtended800,
  extraCondensed: rubikExtended400,
};

interface FurtherLetters {
  readonly unicodeRange: string;
  readonly files: Readonly<Record<FontFamily, FontFiles>>;
}

/** Of Greek and Cyrillic only Fira Sans has letters, so both families take these. */
const inBoth = (files: FontFiles) => ({ [FontFamily.LTRFont]: files, [FontFamily.RTLFont]: files });

export const furtherLetters: readonly FurtherLetters[] = [
  {
    // Names such as Dvořák, Kieślowski and Erdoğan, in any language of the interface.
    unicodeRange: 'U+0100-0130,U+0132-0151,U+0154-02BA,U+1E00-1E9F,U+1EF2-1EFF',
    files: { [FontFamily.LTRFont]: FIRA_EXTENDED, [FontFamily.RTLFont]: RUBIK_EXTENDED },
  },
  { unicodeRange: 'U+0301,U+0400-045F,U+0490-0491,U+04B0-04B1,U+2116', files: inBoth(CYRILLIC) },
  { unicodeRange: 'U+0370-03FF', files: inBoth(GREEK) },
];
