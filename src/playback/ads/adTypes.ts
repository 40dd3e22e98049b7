export enum AdBreakType {
  PreRoll = 'PreRoll',
  MidRoll = 'MidRoll',
  PostRoll = 'PostRoll',
}

export enum TrackingEventsType {
  Start = 'start',
  FirstQuartile = 'firstQuartile',
  Midpoint = 'midpoint',
  ThirdQuartile = 'thirdQuartile',
  Complete = 'complete',
  Progress = 'progress',
  Impression = 'impression',
  PlayerExtend = 'playerExtend',
  PlayerCollapse = 'playerCollapse',
  Loaded = 'loaded',
}

export enum VastCreativeType {
  Linear = 'linear',
}

export enum ZorvanVMAPManifestType {
  Static = 'static',
  /** It gains breaks while its stream grows, and is read again. */
  Dynamic = 'dynamic',
}

export enum ContentLivestreamFlag {
  False = 0,
  True = 1,
}

/** The skip delay of an advertisement that must be watched. */
export const NOT_SKIPPABLE = -1;

export interface VastCreative {
  readonly type: VastCreativeType;
  /** In seconds, like the delay. */
  readonly duration: number;
  readonly skipDelay: number;
  /** The addresses to call, by the name of the event. */
  readonly trackingEvents: ReadonlyMap<string, readonly string[]>;
}

export interface VastAd {
  readonly id: string;
  readonly sequence?: string;
  readonly creatives: readonly VastCreative[];
  readonly impressionURLTemplates: readonly { readonly url: string }[];
  /** To call when it fails, with the code in place of "[ERRORCODE]". */
  readonly errorUrl?: string;
}

export interface VMAPAdBreak {
  readonly timeOffset: string;
  readonly breakId: string;
  readonly adSource: { readonly ads: readonly VastAd[] };
}

export interface VMAPManifest {
  readonly type: ZorvanVMAPManifestType;
  /** In milliseconds: what the offsets that are plain numbers count from. */
  readonly timeOffset?: number;
  readonly adBreaks: readonly VMAPAdBreak[];
}
