import { useSyncExternalStore } from 'react';
import type { Styling } from '../../../cms/Styling';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { BaseColors } from './baseColors';
import { createBaseColors } from './baseColors';
import { builtInPalette, getColorPaletteFromObject } from './palette';

const TAG = 'StylesUpdater';
const BUILT_IN = 'builtIn';

const changes = new EventEmitter<{ changed: [] }>();
let baseColors: BaseColors | undefined;
let baseStyleVersion = BUILT_IN;

function setColors(colors: BaseColors | undefined, version: string): void {
  baseColors = colors;
  baseStyleVersion = version;
  changes.notify('changed');
}

/** Holds one component's styles, built when first read and again after the operator's styling has changed. */
export class StylesUpdater<Styles> {
  private cached?: { readonly version: string; readonly styles: Styles };

  constructor(private readonly styleCreator: (colors: BaseColors) => Styles) {}

  /** Answers the same record until the styling changes. */
  readonly getStyles = (): Styles => {
    if (this.cached?.version !== baseStyleVersion) {
      baseColors ??= createBaseColors(builtInPalette);
      this.cached = { version: baseStyleVersion, styles: this.styleCreator(baseColors) };
    }
    return this.cached.styles;
  };

  static update(styling: Styling | null): void {
    if (!styling) {
      StylesUpdater.reset();
      return;
    }
    Log.info(TAG, 'update: new styling, revision:', styling.revision);
    let isApplied = true;
    try {
      // Each brand counts its own revisions.
      const version = `${styling.brand}|${styling.version}|${styling.revision}`;
      setColors(createBaseColors(getColorPaletteFromObject(styling.styling)), version);
    } catch (error) {
      Log.error(TAG, 'The styling is unusable, the colours stay', error);
      isApplied = false;
    }
    mw.cms
      .stylingApplied(styling.revision, isApplied)
      .catch((error: unknown) => Log.error(TAG, 'confirm applying styling failed:', error));
  }

  static reset(): void {
    if (baseStyleVersion === BUILT_IN) return;
    Log.info(TAG, 'StylesUpdater.reset');
    setColors(undefined, BUILT_IN);
    mw.cms
      .stylingApplied(null, true)
      .catch((error: unknown) => Log.error(TAG, 'confirm resetting styling failed:', error));
  }
}

const onStylingChange = (listener: () => void) => changes.on('changed', listener);

export function useStyles<Styles>(updater: StylesUpdater<Styles>): Styles {
  return useSyncExternalStore(onStylingChange, updater.getStyles);
}
