export interface Size {
  readonly width: number;
  readonly height: number;
}

/** A stored image. Its width and height are in pixels, 0 when unknown. */
export class Picture implements Size {
  constructor(
    /** The purpose, as the back office names it. */
    readonly type: string,
    readonly url: string,
    readonly width = 0,
    readonly height = 0,
  ) {}
}

/** The purposes that screens ask for. */
export enum PictureType {
  Vertical = 'vertical',
  Horizontal = 'horizontal',
  Logo = 'logo',
  Background = 'background',
  BackgroundHorizontal = 'background-horizontal',
  BackgroundVertical = 'background-vertical',
  PromotionalBanner = 'promotionalBanner',
  Tile = 'tile',
  HighlightedBannerTile = 'highlightedBannerTile',
  VirtualChannelBanner = 'virtualChannelBanner',
  MovieFrameBackground = 'movieFrameBackground',
  FastChannelBanner = 'fastChannelBanner',
}

/** Under which a styling lists its backgrounds: the horizontal one is for big screens. */
export enum ImageRole {
  BackgroundHorizontal = 'background-horizontal',
  BackgroundVertical = 'background-vertical',
}

export enum PictureMode {
  /** Fills the size and cuts off what overflows. */
  CROP = 'crop',
  /** Fits inside, and is never enlarged. */
  BOX = 'box',
  /** Fits inside, enlarged when it is small. */
  FIT = 'fit',
  STRETCH = 'stretch',
}

export enum PictureFilterName {
  Fill = 'fill',
  Grayscale = 'grayscale',
  Stretch = 'stretch',
  Upscale = 'upscale',
  Format = 'format',
}

export interface PictureFilter {
  readonly filterName: PictureFilterName;
  readonly arguments?: readonly string[];
}

/** How an image is to be delivered. */
export interface PictureOptions {
  /** In device pixels. Without it the image keeps its size. */
  readonly size?: Size;
  readonly mode?: PictureMode;
  readonly filters?: readonly PictureFilter[];
}
