import { isMobile } from '../../../platform/flags';
import type { HitSlopSize } from '../input/HitSlop';

const THUMB = 44;

/** The `hitSlop` that makes a small control of the touch interface as large as a thumb. */
export function thumbSlop(height: number, width = THUMB): HitSlopSize | undefined {
  if (!isMobile || Math.min(height, width) >= THUMB) return undefined;
  const vertical = Math.max(0, THUMB - height) / 2;
  const horizontal = Math.max(0, THUMB - width) / 2;
  return { top: vertical, bottom: vertical, left: horizontal, right: horizontal };
}
