import type { AppRoutes } from '../../../core/AppRoutes';

export type AppRouteParams = {
  [AppRoutes.Home]: undefined;
  [AppRoutes.Zapper]: { readonly channelId: string };
};
