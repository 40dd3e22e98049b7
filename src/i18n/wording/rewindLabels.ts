import type { Translate } from '../i18n';

export interface RewindLabel {
  readonly visible: boolean;
  readonly text: string;
}

export interface RewindProps {
  readonly fastBackwards?: RewindLabel;
  readonly fastForward?: RewindLabel;
}

/** The speed is negative backwards, and 0 when the viewer has stopped winding. */
export function getRewindProps(translate: Translate, speed: number): RewindProps {
  if (speed === 0) return {};
  const label = { visible: true, text: translate('time.speed', { speed: Math.abs(speed) }) };
  return speed < 0 ? { fastBackwards: label } : { fastForward: label };
}
