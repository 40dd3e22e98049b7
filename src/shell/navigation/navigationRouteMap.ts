import { AppRoutes } from '../../core/AppRoutes';

/** The screens that the operating system may ask for, by the ids that it uses. */
export const navigationRouteMap: ReadonlyMap<string, AppRoutes> = new Map([
  ['home', AppRoutes.Home],
  ['tv', AppRoutes.Zapper],
]);
