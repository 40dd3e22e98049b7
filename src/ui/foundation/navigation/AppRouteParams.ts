import type { AppRoutes } from '../../../core/AppRoutes';
import type { MediaObject } from '../../../model/media/MediaObject';

export type AppRouteParams = {
  [AppRoutes.Home]: undefined;
  [AppRoutes.MediaPlayer]: { readonly source: MediaObject };
  [AppRoutes.Zapper]: { readonly channelId: string };
};
