import { SECOND_MS } from '../../core/time';

/** From "hh:mm:ss", with or without a fraction. */
export function clockTimeToSeconds(text: string): number | undefined {
  const [, hours, minutes, seconds] = /^(\d+):(\d+):(\d+(?:\.\d+)?)$/.exec(text) ?? [];
  return seconds === undefined ? undefined : (Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds);
}

/** Answers nothing for "end", a percentage or a cue's number, which need more than the VMAP to be placed. */
export function convertTimeOffsetToSeconds(offset: string, baseMs = 0): number | undefined {
  if (offset === 'start') return 0;
  if (/^\d+(\.\d+)?$/.test(offset)) return Math.floor((Number(offset) - baseMs) / SECOND_MS);
  return clockTimeToSeconds(offset);
}
