import { isDesktopBrowser, isMobile, isTablet } from '../../platform/flags';

export interface DeviceValues<Value> {
  readonly defaultValue: Value;
  readonly tv?: Value;
  readonly desktopBrowser?: Value;
  /** Without it a tablet takes the `mobile` value. */
  readonly tablet?: Value;
  readonly mobile?: Value;
}

/** The value for the device class of this run. */
export function getValue<Value>({ defaultValue, tv, desktopBrowser, tablet, mobile }: DeviceValues<Value>): Value {
  if (isMobile) return (isTablet ? tablet : undefined) ?? mobile ?? defaultValue;
  return (isDesktopBrowser ? desktopBrowser : undefined) ?? tv ?? defaultValue;
}
