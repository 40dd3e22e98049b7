import type { Picture } from '../pictures/Picture';
import type { Genre } from './metadata';
import { NONE } from './none';

/** A call to action: an item of the catalogue that is promoted during playback. */
export class Cta {
  /** In seconds. */
  duration = 0;
  pictures: readonly Picture[] = NONE;
  genres: readonly Genre[] = NONE;

  constructor(
    public id = '',
    public title = '',
  ) {}
}

/** A call to action with the playback positions between which it shows, the end excluded. */
export class CtaRange {
  constructor(
    readonly cta: Cta,
    readonly displayStartTime: number,
    readonly displayEndTime: number,
  ) {}
}

/** By their windows, whatever they promote. */
export function isTheSameCtaRange(a: CtaRange | null | undefined, b: CtaRange | null | undefined): boolean {
  if (!a || !b) return false;
  return a.displayStartTime === b.displayStartTime && a.displayEndTime === b.displayEndTime;
}
