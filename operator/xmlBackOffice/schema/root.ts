/*
 * Answers the searches that start from no particular resource: the household is the one item, and
 * its relations lead to channels, titles, recordings, products and the viewer's own lists. Some
 * are read from the household, others from the catalogue or from the profile in the inquiry. The
 * viewer's lists go through `listAssets`, which puts the latest first and passes over ids that the
 * catalogue doesn't find. Without a profile those lists are empty.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { unique } from '../../../src/core/lists';
import type { Asset, Channel } from '../../catalogue/assets';
import type { Household } from '../../household/Household';
import { ROOT } from './categoryTree';
import type { Title } from './items';
import { findTitle, isSeries, isWork, titleIdOf, titleOf, titlesOf } from './items';
import { findOrder, offeredProducts, purchasedProducts } from './products';
import { listRecordedTitles, listRecordings } from './recordings';
import type { Inquiry, Schema } from './schema';

/** That clients know by name. */
export const FEATURES = ['PhraseSearch'];

/** What stands at the beginning of every search. */
export const root: Schema<'Root'> = {
  // There is one root for each inquiry, so the id is constant and no `find` is needed.
  idOf: () => 'Root',
  properties: {
    Name: () => 'Corandel',
    Features: () => FEATURES,
  },
  relations: {
    RootCategories: { type: 'Category', find: () => [ROOT] },
    Customers: { type: 'Customer', find: (household) => [household] },
    Profiles: { type: 'Profile', find: ({ profiles }) => [...profiles.values()] },
    Cpes: { type: 'Cpe', find: ({ devices }) => [...devices.values()] },
    Channels: { type: 'Channel', find: listChannels },
    ChannelLocations: { type: 'Channel', find: listChannels },
    Titles: { type: 'Title', find: listTitles },
    Favorites: {
      type: 'Channel',
      // The ids may lead to assets of several types; the filter leaves the channels, as the
      // relation's type demands.
      find: (_household, inquiry) =>
        listAssets(inquiry, 'favouriteChannels').filter((asset) => asset.type === Vrx8AssetType.EpgStation),
    },
    WishList: {
      type: 'Title',
      // An entry may yield several titles or none, and two entries the same one, hence the
      // reduction by title id.
      find: (_household, inquiry) => unique(listAssets(inquiry, 'watchList').flatMap(titlesOf), titleIdOf),
    },
    WishListSeriesCollection: {
      type: 'Series',
      // Reads the same list as `WishList`, but keeps the series as such.
      find: (_household, inquiry) => listAssets(inquiry, 'watchList').filter(isSeries),
    },
    ViewedTitles: {
      type: 'Title',
      // Bookmarked events are no works and come under `ViewedEvents`.
      find: (_household, inquiry) => listAssets(inquiry, 'bookmarks').filter(isWork).map(titleOf),
    },
    WatchedMoviesRecommendations: { type: 'Title', find: (_household, inquiry) => listWatchedFilms(inquiry) },
    /** One for each genre. */
    WatchedGenresRecommendations: {
      type: 'Title',
      // A single watched film stands for its genre: three dramas and a comedy give two titles.
      find: (_household, inquiry) => unique(listWatchedFilms(inquiry), ({ work }) => work.genre),
    },
    PurchasedTitles: {
      type: 'Title',
      // Only products for which an order is found count. Their asset ids are made unique before
      // the lookup, since two products may hold the same asset, and ids without a title drop out.
      find: (_household, inquiry) =>
        unique(
          purchasedProducts(inquiry)
            .filter((product) => findOrder(product, inquiry))
            .flatMap(({ assetIds }) => assetIds),
        ).flatMap((id) => findTitle(id, inquiry.catalogue) ?? []),
    },
    // Without what was taken off the list of the begun: of an event there is no word for that.
    ViewedEvents: {
      type: 'Event',
      // Without a profile the list is already empty, so the optional chaining in the last filter
      // never lets a hidden event through.
      find: (_household, inquiry) =>
        listAssets(inquiry, 'bookmarks')
          .filter((asset) => asset.type === Vrx8AssetType.EpgEvent)
          .filter(({ uid }) => !inquiry.profile?.hidden.has(uid)),
    },
    Recordings: { type: 'Recording', find: (_household, inquiry) => listRecordings(inquiry) },
    RecordedTitles: { type: 'RecordedTitle', find: (_household, inquiry) => listRecordedTitles(inquiry) },
    Products: { type: 'Product', find: (_household, inquiry) => offeredProducts(inquiry) },
    PurchasedProducts: { type: 'Product', find: (_household, inquiry) => purchasedProducts(inquiry) },
  },
};

/** Without radio, which nothing would mark as such. */
function listChannels(_household: Household, { catalogue }: Inquiry): Channel[] {
  return catalogue.allChannels.filter(({ kind }) => kind !== 'radio');
}

/** On demand and on television, whether or not it is on these weeks. */
function listTitles(_household: Household, { catalogue }: Inquiry): Title[] {
  const { films, awkwardFilms, shortFilms, filmsForSale, episodes, shows } = catalogue.library;
  // Films, episodes and shows are entered twice, here and as `onTv` below; the other lists are
  // only on demand.
  const onDemand = [...films, ...awkwardFilms, ...shortFilms, ...filmsForSale, ...episodes, ...shows];
  const onTv = [...films, ...episodes, ...shows].map((work) => ({ work, isOnTv: true }));
  // `titleIdOf` decides what counts as the same title.
  return unique([...onDemand.map(titleOf), ...onTv], titleIdOf);
}

/** Of the viewer, the latest first. The guide forgets a programme after two weeks. */
function listAssets({ profile, catalogue }: Inquiry, list: 'favouriteChannels' | 'watchList' | 'bookmarks'): Asset[] {
  // Keys come in the order of insertion, so a, b, c turns into c, b, a. The spread makes a copy,
  // and reversing it leaves the profile's own list alone.
  const ids = [...(profile?.[list].keys() ?? [])].reverse();
  return ids.flatMap((id) => catalogue.find(id) ?? []);
}

/**
 * Bookmarks of episodes, events and trailers don't count, only those of films.
 */
function listWatchedFilms(inquiry: Inquiry): Title[] {
  return listAssets(inquiry, 'bookmarks')
    .filter((asset) => asset.type === Vrx8AssetType.Movie)
    .map(titleOf);
}
