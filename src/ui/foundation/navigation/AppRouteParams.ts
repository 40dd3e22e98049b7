import type { Component } from '../../../cms/Page';
import type { AppRoutes } from '../../../core/AppRoutes';
import type { MediaObject } from '../../../model/media/MediaObject';

export type AppRouteParams = {
  [AppRoutes.ContinueWatching]: undefined;
  [AppRoutes.Home]: undefined;
  [AppRoutes.MediaGrid]: { readonly component: Component };
  [AppRoutes.MediaPlayer]: { readonly source: MediaObject };
  [AppRoutes.SportEventGrid]: { readonly component: Component };
  [AppRoutes.WatchList]: undefined;
  [AppRoutes.Zapper]: { readonly channelId: string };
};
