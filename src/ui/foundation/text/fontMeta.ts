import type { BaseFontStyle } from './FontStyle';
import { FontFamily, FontStyle } from './FontStyle';

export interface FontMapping {
  /** Without its extension. Android knows a face by it. */
  readonly file: string;
  /** Every other platform knows a face by this. */
  readonly family: string;
  /** As a multiple of the font size. */
  readonly defaultLineHeight?: number;
}

export interface FontMeta {
  readonly name: string;
  readonly familyMapping: Readonly<Record<FontStyle, FontMapping>>;
  /** The glyphs reach beyond their text's box. */
  readonly requiresGlyphOverflowFix: boolean;
}

interface FontDefinition {
  readonly name: string;
  readonly familyMapping: Record<BaseFontStyle, FontMapping> & Partial<Record<FontStyle, FontMapping>>;
  readonly requiresGlyphOverflowFix?: boolean;
}

/** Gives each custom style that the family doesn't map the face of its base style. */
function addDefaults({ name, familyMapping, requiresGlyphOverflowFix = false }: FontDefinition): FontMeta {
  const { regular, medium, bold } = familyMapping;
  return {
    name,
    requiresGlyphOverflowFix,
    familyMapping: {
      [FontStyle.BigScreenMenuSelected]: medium,
      [FontStyle.BigScreenMenuUnselected]: regular,
      [FontStyle.MediaTileTitle]: bold,
      [FontStyle.BigScreenSettingsLabel]: bold,
      [FontStyle.BigScreenSwimlaneTitle]: medium,
      [FontStyle.SearchHistoryHeadline]: medium,
      ...familyMapping,
    },
  };
}

function defineFamily(family: FontFamily, name: string, extraBold: string, extraCondensed: string): FontMeta {
  const face = (weight: string) => ({ file: `${family}-${weight}`, family: `${name}-${weight}` });
  return addDefaults({
    name,
    familyMapping: {
      light: face('Light'),
      regular: face('Regular'),
      medium: face('Medium'),
      semiBold: face('SemiBold'),
      bold: face('Bold'),
      extraBold: { ...face('ExtraBold'), family: extraBold },
      extraCondensed: { file: `${family}ExtraCondensed-Regular`, family: extraCondensed },
    },
  });
}

export const LTRFontMeta = defineFamily(
  FontFamily.LTRFont,
  'FiraSans',
  'FiraSans-Bold',
  'FiraSansExtraCondensed-Regular',
);
export const RTLFontMeta = defineFamily(FontFamily.RTLFont, 'Rubik', 'Rubik-ExtraBold', 'Rubik-Regular');
