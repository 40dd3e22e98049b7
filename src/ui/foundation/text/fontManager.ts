import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { isAndroid, isWeb } from '../../../platform/flags';
import { FontFamily, FontStyle } from './FontStyle';
import type { FontMapping, FontMeta } from './fontMeta';
import { LTRFontMeta, RTLFontMeta } from './fontMeta';

const TAG = 'FontManager';

export enum FontManagerEvent {
  FontFamilyChanged = 0,
}

interface FontManagerEvents {
  [FontManagerEvent.FontFamilyChanged]: [change: { readonly fontFamily: FontFamily }];
}

type FaceNames = Readonly<Record<FontStyle, string>>;

/** Knows which family the language is drawn in, and the face of each style in it. */
export class FontManager extends EventEmitter<FontManagerEvents> {
  readonly rtlFontFontLanguages: readonly string[] = ['he'];
  private fontFamily = FontFamily.LTRFont;
  private readonly fontStyles: Record<FontFamily, FaceNames> = {
    LTRFont: this.listFaceNames(FontFamily.LTRFont),
    RTLFont: this.listFaceNames(FontFamily.RTLFont),
  };

  setFontFamily(language: string): FontFamily {
    Log.debug(TAG, `setFontFamily: language: ${language}`);
    const fontFamily = this.rtlFontFontLanguages.includes(language) ? FontFamily.RTLFont : FontFamily.LTRFont;
    if (fontFamily === this.fontFamily) {
      Log.debug(TAG, `setFontFamily: fontFamily: ${fontFamily} is already being used`);
    } else {
      this.fontFamily = fontFamily;
      Log.debug(TAG, `setFontFamily: changing fontFamily to ${fontFamily}`);
      this.notify(FontManagerEvent.FontFamilyChanged, { fontFamily });
    }
    return fontFamily;
  }

  getFontFamily(): FontFamily {
    return this.fontFamily;
  }

  getFontStyles(): FaceNames {
    return this.fontStyles[this.fontFamily];
  }

  getFontMeta(family: FontFamily): FontMeta {
    return family === FontFamily.RTLFont ? RTLFontMeta : LTRFontMeta;
  }

  getFontMapping(family: FontFamily, style: FontStyle): FontMapping {
    const mapping = this.getFontMeta(family).familyMapping[style];
    if (!mapping) throw new Error(`No font mapping for family ${family}, style: ${style}`);
    return mapping;
  }

  getFontFaceName(style: FontStyle, family = this.fontFamily): string {
    return this.getFontMapping(family, style)[isAndroid ? 'file' : 'family'];
  }

  getDefaultLineHeight(style: FontStyle): number | undefined {
    return this.getFontMapping(this.fontFamily, style).defaultLineHeight;
  }

  requiresGlyphOverflowFix(): boolean {
    return this.getFontMeta(this.fontFamily).requiresGlyphOverflowFix;
  }

  private listFaceNames(family: FontFamily): FaceNames {
    const names = Object.values(FontStyle).map((style) => [style, this.getFontFaceName(style, family)]);
    return Object.fromEntries(names);
  }
}

export const fontManager = new FontManager();

/** The face of the style in the present family, as a value for `fontFamily`. */
export function getFont(style: FontStyle): string {
  const face = fontManager.getFontStyles()[style];
  // Without the second name a browser draws serifs until the file has come, and for letters that it lacks.
  return isWeb && face ? `'${face}', sans-serif` : face;
}
