/** The values are the screen names of the operator's menus. */
export enum AppRoutes {
  /** Stands for the route before any screen has the focus. */
  Empty = 'empty',
  Device = 'device',
  Home = 'home',
  MediaPlayer = 'media-player',
  Pvr = 'pvr',
  Zapper = 'zapper',
}
