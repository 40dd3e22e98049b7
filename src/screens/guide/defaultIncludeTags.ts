import { TagTypes } from '../browse/info/tags';

/** That a programme is on now is told by the colour of its cell, and in words. */
export const defaultIncludeTags: readonly TagTypes[] = [
  TagTypes.PurchasablePpv,
  TagTypes.PurchasedPpv,
  TagTypes.New,
  TagTypes.LiveBroadcastNow,
  TagTypes.LiveBroadcastFuture,
];
