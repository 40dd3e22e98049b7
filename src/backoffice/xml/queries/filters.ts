import { isTruthy } from '../../../core/lists';
import { QuorinEntitlementState } from '../protocol/vocabulary';

// The language of the option "filter". What is empty or false takes no part in it.

type Term = string | false | undefined;

export function all(...terms: readonly Term[]): string {
  return terms.filter(isTruthy).join('&&');
}

export function any(...terms: readonly Term[]): string {
  return `(${terms.filter(isTruthy).join('||')})`;
}

/** For ids and other words that come from outside: what would end a text there is left out. */
export function quote(text: string): string {
  return `"${text.replace(/["\\]/g, '')}"`;
}

export const isEntitled = any(...Object.values(QuorinEntitlementState).map((state) => `EntitlementState=="${state}"`));
export const hasPurchasedPrice = '!(isnull(PurchasedPrice))';
export const isViewable = 'isViewableOnCpe==true';
export const isFeature = 'isFeature==true';
export const isPayPerView = 'IsPpv==true';
export const hasContents = 'Contents>0';
/** Of titles that are on no channel. */
export const isOnDemand = all(hasContents, isFeature, 'EventCount==0');
export const hasEvents = 'Events>0';
export const hasProducts = 'Products>0';
export const hasTitles = 'Titles>0';
export const hasRecordings = 'Recordings>0';
export const hasCatchUp = 'TstvContents>0';
export const isOver = 'AvailabilityEnd<now()';
export const isNotOver = 'AvailabilityEnd>now()';

/** For each kind of resources, the properties that say from when to when it can be had. */
const WINDOWS = {
  event: ['AvailabilityStart', 'AvailabilityEnd'],
  content: ['FirstAvailability', 'LastAvailability'],
  product: ['RelationAvailabilityStart', 'RelationAvailabilityEnd'],
} as const;

export function startsBefore(kind: keyof typeof WINDOWS, timeMs: number): string {
  return `${WINDOWS[kind][0]}<${new Date(timeMs).toISOString()}`;
}

export function endsAfter(kind: keyof typeof WINDOWS, timeMs: number): string {
  return `${WINDOWS[kind][1]}>${new Date(timeMs).toISOString()}`;
}

/** Ask only if there are any: it is none of nothing. */
export function isOnChannels(ids: readonly string[]): string {
  return isOneOf('ChannelId', ids);
}

/** The same. */
export function hasAlias(aliases: readonly string[]): string {
  return isOneOf('Aliases', aliases);
}

function isOneOf(property: string, ids: readonly string[]): string {
  // The back office wants no quotes here, so whatever means something in a filter is left out of an id.
  return any(...ids.map((id) => `${property}==${id.replace(/["\\()[\]&|=<>!^,\s]/g, '')}`));
}
