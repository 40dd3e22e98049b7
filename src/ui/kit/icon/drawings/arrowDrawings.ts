import {
  ArrowLeft,
  ChevronDown,
  ChevronLeft,
  ChevronRight,
  ChevronsLeft,
  ChevronsRight,
  ChevronUp,
  CircleArrowLeft,
  Delete,
  Undo2,
} from 'lucide';
import { IconType } from '../IconType';
import { bold, line, scaled, tinted } from './shapes';

/** These arrows end rows at a small size, so they fill their box. */
const NARROW_ARROW_SCALE = 1.5;

export const arrowDrawings = {
  [IconType.ArrowLeft]: ChevronLeft,
  [IconType.ArrowRight]: ChevronRight,
  [IconType.ArrowLeftBold]: bold(ChevronLeft),
  [IconType.ArrowRightBold]: bold(ChevronRight),
  [IconType.ArrowUpBold]: bold(ChevronUp),
  [IconType.ArrowDownBold]: bold(ChevronDown),
  [IconType.ArrowLeftThin]: scaled(ChevronLeft, NARROW_ARROW_SCALE),
  [IconType.ArrowRightThin]: scaled(ChevronRight, NARROW_ARROW_SCALE),
  [IconType.Backspace]: Delete,
  [IconType.BackSTB]: CircleArrowLeft,
  [IconType.BackSTBFocused]: tinted(CircleArrowLeft),
  [IconType.BackArrow]: ArrowLeft,
  [IconType.MiniBack]: Undo2,
  [IconType.LT]: ChevronLeft,
  [IconType.GT]: ChevronRight,
  [IconType.DoubleLT]: ChevronsLeft,
  [IconType.DoubleGT]: ChevronsRight,
  [IconType.Collapse]: ChevronDown,
  [IconType.WideArrowDown]: line('m2 9 10 6 10-6'),
  [IconType.WideArrowUp]: line('m2 15 10-6 10 6'),
  [IconType.NarrowArrowRight]: line('m9 3 6 9-6 9'),
};
