import { useSyncExternalStore } from 'react';
import type { Styling } from '../../../cms/Styling';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { fontManager } from '../text/fontManager';
import { onFontFamilyChange } from '../text/useFont';
import type { BaseColors } from './baseColors';
import { createBaseColors } from './baseColors';
import type { BaseImages } from './baseImages';
import { createBaseImages } from './baseImages';
import { builtInPalette, getColorPaletteFromObject } from './palette';

const TAG = 'StylesUpdater';

const changes = new EventEmitter<{ changed: [] }>();

interface Theme {
  /** Each brand counts its own revisions. */
  readonly brand?: string;
  readonly version: string;
  /** Missing where the built-in ones are in force. */
  readonly colors?: BaseColors;
  readonly images: BaseImages;
}

const builtInTheme: Theme = { version: 'builtIn', images: {} };
let builtInColors: BaseColors | undefined;
let theme = builtInTheme;

function setTheme(next: Theme): void {
  if (next.brand === theme.brand && next.version === theme.version) return;
  theme = next;
  changes.notify('changed');
}

function themeFromStyling({ brand, version, revision, styling, images }: Styling): Theme {
  const [palette, isStyled] = getColorPaletteFromObject(styling);
  const colors = isStyled ? createBaseColors(palette) : undefined;
  return { brand, version: `${version}|${revision}`, colors, images: createBaseImages(images) };
}

/** Holds one component's styles, built when first read and again after the styling or the font family has changed. */
export class StylesUpdater<Styles> {
  private cached?: { readonly theme: Theme; readonly fontFamily: string; readonly styles: Styles };

  constructor(private readonly styleCreator: (colors: BaseColors, images: BaseImages) => Styles) {}

  static get baseColors(): BaseColors {
    if (theme.colors) return theme.colors;
    builtInColors ??= createBaseColors(builtInPalette);
    return builtInColors;
  }

  static get baseImages(): BaseImages {
    return theme.images;
  }

  static get baseStyleVersion(): string {
    return theme.version;
  }

  objectNeedsUpdate(): boolean {
    return this.cached?.theme !== theme || this.cached.fontFamily !== fontManager.getFontFamily();
  }

  /** Answers the same record until one of the two changes. */
  readonly getStyles = (): Styles => {
    if (!this.cached || this.objectNeedsUpdate()) {
      const styles = this.styleCreator(StylesUpdater.baseColors, theme.images);
      this.cached = { theme, fontFamily: fontManager.getFontFamily(), styles };
    }
    return this.cached.styles;
  };

  static update(styling?: Styling | null): void {
    if (!styling) {
      StylesUpdater.reset();
      return;
    }
    Log.info(TAG, 'update: new styling, revision:', styling.revision);
    let isApplied = true;
    try {
      setTheme(themeFromStyling(styling));
    } catch (error) {
      Log.error(TAG, 'The styling is unusable, the colours stay', error);
      isApplied = false;
    }
    mw.cms
      .stylingApplied(styling.revision, isApplied)
      .catch((error: unknown) => Log.error(TAG, 'confirm applying styling failed:', error));
  }

  static reset(): void {
    if (theme === builtInTheme) return;
    Log.info(TAG, 'StylesUpdater.reset');
    setTheme(builtInTheme);
    mw.cms
      .stylingApplied(null, true)
      .catch((error: unknown) => Log.error(TAG, 'confirm resetting styling failed:', error));
  }
}

function onStylingChange(listener: () => void): () => void {
  const stopTheme = changes.on('changed', listener);
  const stopFonts = onFontFamilyChange(listener);
  return () => {
    stopTheme();
    stopFonts();
  };
}

export function useStyles<Styles>(updater: StylesUpdater<Styles>): Styles {
  return useSyncExternalStore(onStylingChange, updater.getStyles);
}
