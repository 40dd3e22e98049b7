import { IconType } from './IconType';

const BIDIRECTIONAL: ReadonlySet<IconType> = new Set([
  IconType.ArrowLeft,
  IconType.ArrowRight,
  IconType.ArrowLeftBold,
  IconType.ArrowRightBold,
  IconType.ArrowUpBold,
  IconType.ArrowDownBold,
  IconType.ArrowLeftThin,
  IconType.ArrowRightThin,
  IconType.BackArrow,
  IconType.BackMobile,
  IconType.Backspace,
  IconType.BackSTB,
  IconType.BackSTBFocused,
  IconType.NavArrowRight,
  IconType.NavArrowLeft,
  IconType.LT,
  IconType.GT,
  IconType.DoubleLT,
  IconType.DoubleGT,
]);

/** It points along the direction of reading, and so is mirrored with the layout. */
export function isBidirectionalIcon(type: IconType): boolean {
  return BIDIRECTIONAL.has(type);
}
