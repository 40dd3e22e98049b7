const touch = { hasTouch: true, isMobile: true, deviceScaleFactor: 2 };

export const DEVICES = {
  tv: { device: 'tv', browser: { viewport: { width: 1280, height: 720 } } },
  desktop: { device: 'desktop', browser: { viewport: { width: 1440, height: 900 } } },
  phone: { device: 'phone', browser: { viewport: { width: 390, height: 844 }, ...touch } },
  tablet: { device: 'tablet', browser: { viewport: { width: 1180, height: 820 }, ...touch } },
} as const;

export type Device = keyof typeof DEVICES;
