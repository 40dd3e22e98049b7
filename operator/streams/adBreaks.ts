import { SEGMENT_S } from './tracks';

export const SPOT_S = 4;

/** In the order in which the clip of the advertisements shows them. The brands are invented. */
export const SPOTS = [
  { id: 'fizzlewick', brand: 'Fizzlewick', slogan: 'Lemonade with a spark', colour: '#e8590c' },
  { id: 'sombrel', brand: 'Sombrel', slogan: 'Umbrellas for optimists', colour: '#1864ab' },
  { id: 'marrowick', brand: 'Marrowick Mills', slogan: 'Bread worth getting up for', colour: '#2b8a3e' },
  { id: 'quillory', brand: 'Quillory', slogan: 'Pens that finish the thought', colour: '#862e9c' },
] as const;

/** All others must be watched. */
export const SKIPPABLE_SPOT = { id: 'quillory', afterS: 1 };

export interface AdBreak {
  /** Clients know a pre-roll by "-1". */
  readonly id: string;
  /** In the stream, which counts the advertisements too. */
  readonly startS: number;
  /** Indexes of `SPOTS`. */
  readonly spots: readonly number[];
}

/** The mid-roll comes after 20 s of the film. */
export const AD_BREAKS: readonly AdBreak[] = [
  { id: '-1', startS: 0, spots: [0, 1] },
  { id: '1', startS: 28, spots: [2, 3] },
];

export const AD_TIME_S = SPOT_S * AD_BREAKS.flatMap(({ spots }) => spots).length;

/** Which fragment of the advertisements' clip stands in for this segment of a stream with ads. */
export function findAdFragment(segmentNumber: number): number | undefined {
  for (const { startS, spots } of AD_BREAKS) {
    const sinceS = segmentNumber * SEGMENT_S - startS;
    const spot = spots[Math.floor(sinceS / SPOT_S)];
    if (spot !== undefined) return (spot * SPOT_S + (sinceS % SPOT_S)) / SEGMENT_S;
  }
  return undefined;
}
