/** The values are the screen names of the operator's menus. */
export enum AppRoutes {
  Home = 'home',
  Zapper = 'zapper',
}

export type AppRouteParams = {
  [AppRoutes.Home]: undefined;
  [AppRoutes.Zapper]: { readonly channelId: string };
};
