/*
 * Runs `detectPlatform` over a table of clues and checks which of them wins. The rows with the Mac
 * agent share one text, so that only the touch points, the build target or the requested device
 * can make the difference.
 */
import { expect, it } from 'vitest';
import { BuildPlatform } from './buildPlatform';
import { detectPlatform } from './detectPlatform';

const MAC = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Version/17.0 Safari/605.1.15';

// The name "constructor" is there because a plain object would find it on its prototype; the Map
// has no such entry, so the agent decides and the answer is Web.
it.each([
  { userAgent: 'Mozilla/5.0 (SMART-TV; LINUX; Tizen 5.5) 69.0.3497.106/5.5 TV Safari/537.36', is: BuildPlatform.Tizen },
  { userAgent: 'Mozilla/5.0 (Web0S; Linux/SmartTV) Chrome/68.0.3440.106 Safari/537.36', is: BuildPlatform.WebOS },
  {
    userAgent: 'Mozilla/5.0 (Linux; Android 9; AFTMM Build/PS7233) Mobile Safari/537.36',
    is: BuildPlatform.STBBrowser,
  },
  { userAgent: 'Mozilla/5.0 (Linux; Android 10; K) Chrome/120.0 Mobile Safari/537.36', is: BuildPlatform.PhoneBrowser },
  { userAgent: 'Mozilla/5.0 (Linux; Android 10; K) Chrome/120.0 Safari/537.36', is: BuildPlatform.TabletBrowser },
  { userAgent: MAC, maxTouchPoints: 5, is: BuildPlatform.TabletBrowser },
  { userAgent: MAC, is: BuildPlatform.Web },
  { userAgent: MAC, buildTarget: 'vidaa', is: BuildPlatform.Vidaa },
  { userAgent: MAC, buildTarget: 'vidaa', requestedDevice: 'phone', is: BuildPlatform.PhoneBrowser },
  { userAgent: MAC, requestedDevice: 'smarttv', is: BuildPlatform.Vidaa },
  { userAgent: MAC, requestedDevice: 'constructor', is: BuildPlatform.Web },
])('recognises $is (case %#)', ({ is, ...clues }) => {
  // The 0 comes before the spread, so a row's own 5 replaces it.
  expect(detectPlatform({ maxTouchPoints: 0, ...clues })).toBe(is);
});
