import { isDesktopBrowser, isMobile, isTablet } from '../../platform/flags';

/** The layout class of a browser's window. */
export type WebSubtype = 'phone' | 'tablet' | 'bigScreen';

export interface DeviceValues<Value> {
  readonly defaultValue: Value;
  /** Without a value of its own a desktop browser takes this one. */
  readonly tv?: Value;
  readonly desktopBrowser?: Value;
  /** Without it a tablet takes the `mobile` value. */
  readonly tablet?: Value;
  readonly mobile?: Value;
}

/**
 * The value for the device class of this run. On a touch device `webSubtype` chooses between phone and tablet; a big
 * screen ignores it, because its canvas is scaled to the window.
 */
export function getValue<Value>(values: DeviceValues<Value>, webSubtype?: WebSubtype): Value {
  const { defaultValue, tv, desktopBrowser, tablet, mobile } = values;
  if (!isMobile) return (isDesktopBrowser ? desktopBrowser : undefined) ?? tv ?? defaultValue;
  const isWide = webSubtype ? webSubtype !== 'phone' : isTablet;
  return (isWide ? tablet : undefined) ?? mobile ?? defaultValue;
}
