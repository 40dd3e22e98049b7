import { Ad } from './Ad';
import type { VastAd } from './adTypes';
import { AdBreakType } from './adTypes';

const TYPES_BY_ID = new Map([
  ['-1', AdBreakType.PreRoll],
  ['-2', AdBreakType.PostRoll],
]);

interface AdBreakFacts {
  /** Its start, as a stream position. */
  readonly timeOffset: number;
  readonly vastAds: readonly VastAd[];
  readonly breakId?: string;
}

/** Advertisements that follow one another. Times are in seconds. */
export class AdBreak {
  readonly timeOffset: number;
  readonly duration: number;
  readonly type: AdBreakType;
  readonly ads: readonly Ad[];

  constructor({ timeOffset, vastAds, breakId = '' }: AdBreakFacts) {
    let duration = 0;
    this.ads = vastAds.map((vastAd) => {
      const ad = new Ad(timeOffset + duration, vastAd);
      duration += ad.duration;
      return ad;
    });
    this.timeOffset = timeOffset;
    this.duration = duration;
    this.type = TYPES_BY_ID.get(breakId) ?? AdBreakType.MidRoll;
  }

  findAdInPosition(position: number): Ad | undefined {
    return this.ads.find((ad) => holdsPosition(ad, position));
  }
}

/** Both ends count. The start is rounded down, for players that report whole seconds. */
export function holdsPosition({ timeOffset, duration }: Ad | AdBreak, position: number): boolean {
  return Math.floor(timeOffset) <= position && position <= timeOffset + duration;
}
