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
import { bold, line, thin, tinted } from './shapes';

export const arrowDrawings = {
  [IconType.ArrowLeft]: ChevronLeft,
  [IconType.ArrowRight]: ChevronRight,
  [IconType.ArrowLeftBold]: bold(ChevronLeft),
  [IconType.ArrowRightBold]: bold(ChevronRight),
  [IconType.ArrowUpBold]: bold(ChevronUp),
  [IconType.ArrowDownBold]: bold(ChevronDown),
  [IconType.ArrowLeftThin]: thin(ChevronLeft),
  [IconType.ArrowRightThin]: thin(ChevronRight),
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
