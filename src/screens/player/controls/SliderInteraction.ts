import { withinBoundaries } from '../../../core/numbers';
import { debounce } from '../../../core/timers';
import { isTV } from '../../../platform/flags';

const ACCELERATION_START_MS = 1000;
const ACCELERATION_END_MS = 3000;
const LONGEST_STEP = 8;
/** Of a keyboard: steps that follow each other more closely than this are on the way to somewhere else. */
const REST_MS = 600;

export interface SliderRange {
  readonly value: number;
  readonly min: number;
  readonly max: number;
  /** The window into which the viewer may move the knob. */
  readonly selectableMin?: number;
  readonly selectableMax?: number;
  /** Of an arrow key, before it is held. */
  readonly step: number;
  readonly interactive: boolean;
}

export interface SliderCallbacks {
  /** Wherever the viewer leads the knob, also by hovering. */
  readonly onValueChange?: (value: number) => void;
  readonly onDragBegin?: () => void;
  /** The viewer has chosen, and `onValueChange` has told what. */
  readonly onDragEnd?: () => void;
  /** `focused` tells whether the slider still has the focus. */
  readonly onDragCanceled?: (end: { readonly focused: boolean }) => void;
}

/** How many steps a key that has been held for so long moves at each repeat. */
export function getStepMultiplier(heldMs: number): number {
  const share = (heldMs - ACCELERATION_START_MS) / (ACCELERATION_END_MS - ACCELERATION_START_MS);
  return 1 + (LONGEST_STEP - 1) * withinBoundaries(0, 1, share);
}

/** Turns keys, a finger or the mouse into places of a slider's knob. It knows nothing of how that is drawn. */
export class SliderInteraction {
  /** Where the viewer has led the knob. Without it, the knob shows the value. */
  private chosen: number | undefined;
  private mode: 'rest' | 'hover' | 'drag' | 'keys' = 'rest';
  private hold: { readonly direction: number; readonly startMs: number } | undefined;
  private readonly commitSoon = debounce(() => this.end(), REST_MS);

  constructor(
    private readonly getProps: () => SliderRange & SliderCallbacks,
    private readonly onChange: () => void,
  ) {}

  get isActive(): boolean {
    return this.mode !== 'rest';
  }

  get knobValue(): number {
    return this.chosen ?? this.getProps().value;
  }

  /** Places are shares of the slider's length. */
  press(share: number): void {
    if (this.begin('drag')) this.lead(this.valueAt(share));
  }

  /** Without a press before, it shows what a press would choose. */
  move(share: number): void {
    if (this.mode === 'keys' || !this.getProps().interactive) return;
    if (this.mode === 'rest') this.mode = 'hover';
    this.lead(this.valueAt(share));
  }

  release(): void {
    if (this.mode === 'drag') this.end();
  }

  leave(): void {
    if (this.mode === 'hover') this.rest();
  }

  /** The keys lead to whole numbers. `confirm` chooses one, and so does a keyboard that rests. */
  step(direction: 1 | -1, isRepeat: boolean): void {
    if (this.mode !== 'keys' && !this.begin('keys')) return;
    const nowMs = performance.now();
    if (!isRepeat || this.hold?.direction !== direction) this.hold = { direction, startMs: nowMs };
    const steps = getStepMultiplier(nowMs - (this.hold?.startMs ?? nowMs));
    this.lead(Math.round(this.knobValue + direction * steps * this.getProps().step));
    if (!isTV) this.commitSoon();
  }

  /** Answers whether there was a choice to confirm. */
  confirm(): boolean {
    if (this.mode !== 'keys') return false;
    this.end();
    return true;
  }

  /** Answers whether there was anything to give up. */
  cancel(focused: boolean): boolean {
    const wasChoosing = this.mode === 'keys' || this.mode === 'drag';
    this.rest();
    if (wasChoosing) this.getProps().onDragCanceled?.({ focused });
    return wasChoosing;
  }

  private begin(mode: 'drag' | 'keys'): boolean {
    const { interactive, min, max, onDragBegin } = this.getProps();
    if (!interactive || max <= min) return false;
    const mustTell = this.mode !== 'drag' && this.mode !== 'keys';
    this.commitSoon.abort();
    this.mode = mode;
    if (mustTell) onDragBegin?.();
    return true;
  }

  private end(): void {
    const { interactive, onDragEnd, onDragCanceled } = this.getProps();
    this.rest();
    // An advertisement that has begun meanwhile mustn't be skipped.
    if (interactive) onDragEnd?.();
    else onDragCanceled?.({ focused: true });
  }

  private rest(): void {
    this.commitSoon.abort();
    this.mode = 'rest';
    this.chosen = undefined;
    this.hold = undefined;
    this.onChange();
  }

  private lead(wanted: number): void {
    // A slider that has no size yet has no places either.
    if (!Number.isFinite(wanted)) return;
    const { min, max, selectableMin = min, selectableMax = max, onValueChange } = this.getProps();
    const value = withinBoundaries(Math.max(min, selectableMin), Math.min(max, selectableMax), wanted);
    this.chosen = value;
    onValueChange?.(value);
    this.onChange();
  }

  private valueAt(share: number): number {
    const { min, max } = this.getProps();
    return min + share * (max - min);
  }
}
