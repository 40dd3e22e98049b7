import { readWheel, WHEEL_PAUSE_MS } from './wheel';

/** A touchpad's swipe fades out in ever smaller distances. */
const LEAST_DISTANCE = 8;

interface WheelStepOptions {
  getRtlSign(): number;
  /** Answers whether it has taken the step, after which there is a pause. */
  onStep(step: 1 | -1, isSideways: boolean, target: EventTarget | null): boolean;
}

/** A listener that reads the turns of the wheel as single steps. */
export function createWheelSteps({ getRtlSign, onStep }: WheelStepOptions) {
  let lastStepMs = -Infinity;
  return (event: WheelEvent): void => {
    const { isSideways, distance } = readWheel(event, getRtlSign());
    const isSlight = event.deltaMode === 0 && Math.abs(distance) < LEAST_DISTANCE;
    if (isSlight || event.ctrlKey || event.timeStamp - lastStepMs < WHEEL_PAUSE_MS) return;
    if (onStep(distance > 0 ? 1 : -1, isSideways, event.target)) lastStepMs = event.timeStamp;
  };
}
