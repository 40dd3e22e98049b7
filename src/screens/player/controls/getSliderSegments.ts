export enum SliderSegmentType {
  BelowSelectableMin = 'belowSelectableMin',
  AboveSelectableMax = 'aboveSelectableMax',
  BelowValue = 'belowValue',
  AboveValue = 'aboveValue',
  Mark = 'mark',
}

export interface SliderMark {
  readonly start: number;
  /** That of a point is its start. */
  readonly end: number;
}

export interface SliderSegment extends SliderMark {
  readonly type: SliderSegmentType;
}

interface Stretch {
  readonly value: number;
  readonly min: number;
  readonly max: number;
  readonly selectableMin?: number;
  readonly selectableMax?: number;
  readonly marks?: readonly SliderMark[];
}

/** What a slider's line consists of. Later segments lie on top. */
export function getSliderSegments({ value, min, max, marks = [], ...window }: Stretch): SliderSegment[] {
  const { BelowSelectableMin, BelowValue, AboveValue, AboveSelectableMax, Mark } = SliderSegmentType;
  if (max <= min) return [{ type: AboveSelectableMax, start: min, end: min + 1 }];
  const { selectableMin = min, selectableMax = max } = window;
  return [
    { type: BelowSelectableMin, start: min, end: selectableMin },
    { type: BelowValue, start: selectableMin, end: value },
    { type: AboveValue, start: value, end: selectableMax },
    { type: AboveSelectableMax, start: selectableMax, end: max },
  ]
    .filter(({ start, end }) => end > start)
    .concat(marks.map(({ start, end }) => ({ type: Mark, start, end })));
}
