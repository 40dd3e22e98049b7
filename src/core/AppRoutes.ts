/** The values are the screen names of the operator's menus. */
export enum AppRoutes {
  /** Stands for the route before any screen has the focus. */
  Empty = 'empty',
  ContinueWatching = 'continue-watching',
  Device = 'device',
  Home = 'home',
  MediaGrid = 'media-grid',
  MediaPlayer = 'media-player',
  Pvr = 'pvr',
  SportEventGrid = 'sport-event-grid',
  WatchList = 'watchlist',
  Zapper = 'zapper',
}
