import { AppRoutes } from '../../core/AppRoutes';
import { NativeActions } from '../../ui/kit/input/nativeActions';

/** The screens that the operating system may ask for, by the ids that it uses, and those that have a key. */
export const navigationRouteMap: ReadonlyMap<string, AppRoutes> = new Map([
  ['home', AppRoutes.Home],
  ['tv', AppRoutes.Zapper],
  [String(NativeActions.OpenHome), AppRoutes.Home],
  [String(NativeActions.OpenGuide), AppRoutes.Epg],
  [String(NativeActions.OpenRecordings), AppRoutes.Pvr],
]);
