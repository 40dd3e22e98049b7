import { BuildPlatform } from './buildPlatform';

export interface PlatformClues {
  /** What the build was made for. The general web build names nothing and asks the browser. */
  readonly buildTarget?: string;
  /** The `device` parameter of the address, where it may be believed. */
  readonly requestedDevice?: string;
  readonly userAgent: string;
  readonly maxTouchPoints: number;
}

const REQUESTED_DEVICES = new Map([
  ['tv', BuildPlatform.STBBrowser],
  ['smarttv', BuildPlatform.Vidaa],
  ['desktop', BuildPlatform.Web],
  ['phone', BuildPlatform.PhoneBrowser],
  ['tablet', BuildPlatform.TabletBrowser],
]);
// Other builds have no code for it.
if (import.meta.env.VITE_CAST_RECEIVER) REQUESTED_DEVICES.set('receiver', BuildPlatform.Castreceiver);

// The first match decides: televisions also call themselves Android, and Android tablets are those without "Mobile".
const USER_AGENTS: readonly (readonly [RegExp, BuildPlatform])[] = [
  [/Tizen.*TV|TV.*Tizen/, BuildPlatform.Tizen],
  [/Web[0O]S|webOS\.TV/, BuildPlatform.WebOS],
  [/VIDAA|Hisense/i, BuildPlatform.Vidaa],
  [/Smart-?TV|HbbTV|(Android|Google) ?TV|\bAFT[A-Z]|\bSTB\b/i, BuildPlatform.STBBrowser],
  [/iPhone|iPod|Android.*Mobile/, BuildPlatform.PhoneBrowser],
  [/iPad|Android|Silk/, BuildPlatform.TabletBrowser],
];

export function detectPlatform({
  buildTarget,
  requestedDevice,
  userAgent,
  maxTouchPoints,
}: PlatformClues): BuildPlatform {
  // An iPad calls itself a Mac, and no Mac has a touch screen.
  const isDisguisedTablet = userAgent.includes('Macintosh') && maxTouchPoints > 1;
  return (
    REQUESTED_DEVICES.get(requestedDevice ?? '') ??
    Object.values(BuildPlatform).find((target) => target === buildTarget) ??
    USER_AGENTS.find(([pattern]) => pattern.test(userAgent))?.[1] ??
    (isDisguisedTablet ? BuildPlatform.TabletBrowser : BuildPlatform.Web)
  );
}
