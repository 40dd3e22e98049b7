/**
 * Tells the name and version of the system and the browser from a user agent string. Both lookups
 * walk an ordered list of patterns and stop at the first that matches, so reordering a list can
 * change the answers. An unmatched string gets a general name and an empty version.
 */
export interface Software {
  readonly name: string;
  readonly version: string;
}

type Patterns = readonly (readonly [name: string, withVersion: RegExp])[];

// The first match decides: nearly every system also calls itself Linux, and nearly every browser Chrome and Safari.
const SYSTEMS: Patterns = [
  ['Tizen', /Tizen ?([\d.]*)/],
  ['webOS', /Web[0O]S|webOS/],
  ['VIDAA', /VIDAA\/?([\d.]*)/i],
  ['Android', /Android ?([\d.]*)/],
  ['iOS', /(?:iPhone|CPU) OS ([\d_]+)/],
  ['macOS', /Mac OS X ?([\d_.]*)/],
  ['Windows', /Windows NT ([\d.]+)/],
  ['ChromeOS', /CrOS/],
  ['Linux', /Linux/],
];

const BROWSERS: Patterns = [
  ['Edge', /Edg\w*\/(\d+)/],
  ['Opera', /OPR\/(\d+)/],
  ['Firefox', /(?:Firefox|FxiOS)\/(\d+)/],
  ['Chrome', /(?:Chrome|CriOS)\/(\d+)/],
  ['Safari', /Version\/(\d+).*Safari/],
];

function find(patterns: Patterns, userAgent: string, fallbackName: string): Software {
  for (const [name, pattern] of patterns) {
    const match = pattern.exec(userAgent);
    // "CPU OS 16_4" gives version "16.4". A pattern without a group, such as the one for Linux,
    // gives an empty version.
    if (match) return { name, version: match[1]?.replace(/_/g, '.') ?? '' };
  }
  return { name: fallbackName, version: '' };
}

export const systemOf = (userAgent: string) => find(SYSTEMS, userAgent, 'Web');
export const browserOf = (userAgent: string) => find(BROWSERS, userAgent, 'Browser');
