import { IconType } from '../../../ui/kit/icon/IconType';

/** The labelled badges of an item. */
export enum TagTypes {
  /** A match or a programme that is sent as it happens. */
  LiveBroadcastNow = 'LiveBroadcastNow',
  LiveBroadcastFuture = 'LiveBroadcastFuture',
  /** All else that is on. */
  Now = 'Now',
  New = 'New',
  PurchasablePpv = 'PurchasablePpv',
  PurchasedPpv = 'PurchasedPpv',
  NewRecording = 'NewRecording',
  PcRating = 'PcRating',
  /** Operators mark their content with this very text. */
  TvPlus = 'TV+',
}

export interface MediaTag {
  readonly type: TagTypes;
  /** Instead of the type's own text. */
  readonly customText?: string;
}

/** What marks one item, in the order in which it is shown. */
export interface MediaIcons {
  readonly tags: readonly MediaTag[];
  readonly icons: readonly IconType[];
}

/** Whatever is left out takes its place from the next that applies. */
export interface MediaIconsOptions {
  /** By default all but the rating. */
  readonly includeTags?: readonly TagTypes[];
  readonly includeIcons?: readonly IconType[];
  /** By default 2; a negative number sets no limit. */
  readonly maxTags?: number;
  /** By default 1; a negative number sets no limit. */
  readonly maxIcons?: number;
  readonly blocked?: boolean;
  /** Whether it counts as on now, in place of what the clock says. */
  readonly nowLiveEvent?: boolean;
}

export const availableTileTags: readonly TagTypes[] = Object.values(TagTypes);

/** Where an item stands in time. At most one of them applies. */
export const timeTags: readonly TagTypes[] = [TagTypes.LiveBroadcastNow, TagTypes.LiveBroadcastFuture, TagTypes.Now];

export const defaultTileTags = availableTileTags.filter((type) => type !== TagTypes.PcRating);

export const availableTileIcons: readonly IconType[] = [
  IconType.ParentalControl,
  IconType.Check,
  IconType.ScheduledRecordDot,
  IconType.SeriesScheduledRecordDot,
  IconType.RecordingDot,
  IconType.SeriesRecordingDot,
  IconType.CompletedRecordDot,
  IconType.FailedRecording,
  IconType.Restart,
  IconType.Series,
  IconType.IsDeleteProtected,
];

export const iconsWithoutWatchList = availableTileIcons.filter((type) => type !== IconType.Check);
