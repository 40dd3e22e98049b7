import { SessionDocument } from './sessions';
import { CapabilityPath } from './vocabulary';

/** What can be done to the resources of each type. The last two are done to the root. */
export const ACTION_NAMES = [
  ...['Channel.AddToFavorites', 'Channel.DeleteFromFavorites'],
  ...['Cpe.Delete', 'Cpe.ForceUpdateLocation'],
  ...['Customer.AddNamedProperties', 'Customer.Update'],
  ...['Event.Record', 'Event.SetPersonalBookmark'],
  ...['Product.Purchase', 'Product.Unsubscribe'],
  ...['Profile.AddNamedProperties', 'Profile.Delete', 'Profile.Update'],
  ...['Profile.SetAudioLanguagePreferences', 'Profile.DeleteAudioLanguagePreferences'],
  ...['Profile.SetSubtitleLanguagePreferences', 'Profile.DeleteSubtitleLanguagePreferences'],
  ...['Recording.Cancel', 'Recording.Delete', 'Recording.Resume', 'Recording.Update'],
  ...['Recording.SetPersonalBookmark', 'Recording.SetBookmark', 'Recording.SetContinueWatchingRestriction'],
  ...['Series.AddToWishListSeriesCollection', 'Series.DeleteFromWishListSeriesCollection', 'Series.Record'],
  ...['Title.AddToWishList', 'Title.DeleteFromWishList'],
  ...['Title.SetPersonalBookmark', 'Title.SetBookmark', 'Title.SetContinueWatchingRestriction'],
  ...['AddCpeToCustomer', 'AddProfileToCustomer'],
] as const;

export type ActionName = (typeof ACTION_NAMES)[number];

export const QUERY_NAMES = [
  ...['Channels', 'ChannelLocations', 'Channel.ByIds', 'Guide', 'Event', 'Event.ByIds', 'Title', 'Title.ByIds'],
  ...['Series', 'RootCategories', 'Category', 'Category.ByIds', 'Category.Titles', 'Category.Relations'],
  /** Searches; recordings have one of their own. */
  ...['Titles', 'RecordedTitles'],
  ...['Customers', 'Customer', 'Profiles', 'Profile', 'Cpes', 'Favorites', 'WishList', 'WishListSeriesCollection'],
  ...['ViewedTitles', 'ViewedEvents', 'Recordings', 'Recording'],
  ...['Title.Recommendations', 'WatchedMoviesRecommendations', 'WatchedGenresRecommendations'],
  ...['Products', 'Product', 'PurchasedProducts', 'PurchasedTitles', 'Message'],
  ...['Resources', 'Features', 'Session.Create', 'Session.KeepAlive', 'Session.End'],
  ...ACTION_NAMES,
] as const;

export type QueryName = (typeof QUERY_NAMES)[number];

const NAMES_BY_PATH: Readonly<Record<string, QueryName>> = {
  [CapabilityPath.Resources]: 'Resources',
  [CapabilityPath.Features]: 'Features',
};

const NAMES_BY_ELEMENT: Readonly<Record<string, QueryName>> = {
  [SessionDocument.Create]: 'Session.Create',
  [SessionDocument.KeepAlive]: 'Session.KeepAlive',
  [SessionDocument.End]: 'Session.End',
};

/** Of questions that name a type of resources and nothing else. */
const DETAILS: Readonly<Record<string, string>> = { ResourcesQuery: 'ByIds', RelationsQuery: 'Relations' };

/**
 * Queries all go to one address, so this is how the log, and the operator's log and troubles, tell them apart. Absent for
 * what is no query, or not in the list. The path is needed only for what is asked without a document.
 */
export function nameQuery(document: string, path = ''): QueryName | undefined {
  const [, element = '', attributes = ''] =
    /<(\w+Query|\w+Session|KeepAliveNotification)\b([^>]*)/.exec(document) ?? [];
  if (!element.endsWith('Query')) return NAMES_BY_ELEMENT[element] ?? NAMES_BY_PATH[path];
  const read = (name: string) => new RegExp(`\\b${name}="([^"]*)"`).exec(attributes)?.[1];
  const detail = read('relationName') ?? read('actionName') ?? DETAILS[element];
  const name = [read('resourceType'), detail].filter(Boolean).join('.');
  // The guide is asked for as events of channels.
  if (name === 'Channel.ByIds' && document.includes(' relationName="Events"')) return 'Guide';
  return QUERY_NAMES.find((known) => known === name);
}
