const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

const TITLES = [
  'Harbour News',
  'Low Tide at Velmora',
  'The Neighbour of Port Ellery and Her Forty Letters from the Northern Sea',
  'Night Train',
  'Weather',
  'The Zelmont Protocol',
  'Under the Waves at Quillmoor',
  'Cup Final',
];
/** In minutes; also a trailer. */
const LENGTHS = [30, 60, 45, 30, 2, 90, 15];

export interface SampleProgramme {
  readonly id: string;
  readonly name: string;
  readonly startMs: number;
  readonly endMs: number;
}

/** What a channel shows from one midnight (UTC) to the next. The eighth sends one thing all day. */
export function createTimetable(channel: number, dayMs: number): SampleProgramme[] {
  const programmes: SampleProgramme[] = [];
  for (let startMs = dayMs; startMs < dayMs + DAY_MS; ) {
    const count = programmes.length;
    const minutes = channel === 7 ? Infinity : (LENGTHS[(channel + count) % LENGTHS.length] ?? 30);
    const endMs = Math.min(startMs + minutes * MINUTE_MS, dayMs + DAY_MS);
    const name = TITLES[(channel * 3 + count) % TITLES.length] ?? '';
    programmes.push({ id: `${channel} ${startMs}`, name, startMs, endMs });
    startMs = endMs;
  }
  return programmes;
}
