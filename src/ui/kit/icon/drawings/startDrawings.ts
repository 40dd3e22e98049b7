import {
  ArrowLeft,
  ChevronDown,
  ChevronLeft,
  ChevronRight,
  ChevronUp,
  CircleAlert,
  CirclePlay,
  Film,
  Lock,
  LogOut,
  Play,
  RotateCw,
  TriangleAlert,
  TvMinimal,
  WifiOff,
} from 'lucide';
import { IconType } from '../IconType';
import { menuDrawings } from './menuDrawings';
import { solid } from './shapes';

/** What the first screens show, and the error pages, which appear just when no further chunk can be fetched. */
export const startDrawings = {
  ...menuDrawings,
  [IconType.BackMobile]: ArrowLeft,
  [IconType.NavArrowLeft]: ChevronLeft,
  [IconType.NavArrowRight]: ChevronRight,
  [IconType.SlimArrowUp]: ChevronUp,
  [IconType.SlimArrowDown]: ChevronDown,
  [IconType.ErrorInternetConnection]: WifiOff,
  [IconType.ErrorUnknown]: TriangleAlert,
  [IconType.WarningCircle]: CircleAlert,
  [IconType.Refresh]: RotateCw,
  [IconType.Lock]: Lock,
  [IconType.MenuLogout]: LogOut,
  [IconType.Play]: solid(Play),
  [IconType.DirectPlayback]: CirclePlay,
  [IconType.Films]: Film,
  [IconType.Tv]: TvMinimal,
};
