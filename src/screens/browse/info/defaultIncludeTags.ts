import { TagTypes } from './tags';

/** Of a programme, in the guide and over its picture. That it is on now is told in other ways. */
export const defaultIncludeTags: readonly TagTypes[] = [
  TagTypes.PurchasablePpv,
  TagTypes.PurchasedPpv,
  TagTypes.New,
  TagTypes.LiveBroadcastNow,
  TagTypes.LiveBroadcastFuture,
];
