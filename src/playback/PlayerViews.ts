/** The places where a picture can be shown. */
export enum PlayerViews {
  Fullscreen = 1,
  Floater = 2,
  Home = 3,
  Zapper = 4,
  Epg = 5,
  ChannelDetails = 6,
  HeroBanner = 7,
  DynamicBanner = 8,
  DynamicTile = 9,
  Thumbnail = 10,
  Reel = 11,
  None = 12,
}

const PREVIEW_VIEWS: readonly number[] = [
  PlayerViews.ChannelDetails,
  PlayerViews.HeroBanner,
  PlayerViews.DynamicBanner,
  PlayerViews.DynamicTile,
];

/** What plays there has not been chosen by the viewer. */
export function isPreviewView(viewId: number): boolean {
  return PREVIEW_VIEWS.includes(viewId);
}
