/*
 * Answers the commands for titles on demand: browsing, searching, watch list, playback addresses,
 * bookmarks and purchases. Commands about one title get it through requireMedia, which also checks
 * the vendor. Lists of mixed assets are first reduced to playable titles by mediaOf, and all lists
 * of titles are sorted, paged and written by listJson. The watch list and the bookmarks belong to
 * the household's main profile.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { unique } from '../../../src/core/lists';
import type { Asset, Programme } from '../../catalogue/assets';
import { FOLDERS, findContent } from '../../catalogue/folders';
import { searchCatalogue } from '../../catalogue/search';
import { keepPlaceInTitle } from '../../household/places';
import { formatOf, subjectOf } from '../../household/playback';
import { orNotFound, Refusal } from '../../server/jsonReply';
import type { JsonRecord } from '../../server/request';
import { listParameter } from '../../server/request';
import { mediaJson, streamsJson } from '../assetJson';
import type { Call, CommandHandlers } from '../call';
import { numberIn, optionalNumberIn, textIn, unlessEmpty } from '../call';
import { buy, findPurchaseId, listKnownPurchases, priceJson } from '../purchases';
import { VENDORS, vendorOf } from '../vendors';

export const onDemandCommands = {
  vod_folders(call) {
    // An unknown folder gives an empty list, not a refusal. The id of each entry is its filter,
    // which vod_folder_media accepts as "mf".
    const folder = FOLDERS.get(folderIn(call));
    return {
      folder_list: (folder?.entries ?? []).map(({ filter, title }) => ({ id: filter, name: title[call.language] })),
    };
  },

  vod_folder_media(call) {
    const folder = folderIn(call);
    // "mf" can name a folder or one of the entries that vod_folders listed. If vendor and "mf"
    // together make a known folder, that one is meant; otherwise "mf" itself is taken as the
    // filter.
    const id = FOLDERS.has(folder) ? folder : textIn(call, 'mf');
    return listJson(call, mediaOf(call, orNotFound(findContent(call.catalogue, id, call.nowMs), 'folder')));
  },

  /** The latest entry first. */
  vod_special_media: (call) => listJson(call, mediaOf(call, [...listWatchList(call)].reverse())),

  /** A series is kept as such, and named by any of its episodes. */
  vod_fave(call) {
    const media = requireMedia(call);
    const { watchList } = call.household.mainProfile;
    // Anything but "ON" removes. The list may hold a series, a season or single episodes, so every
    // entry that leads to the same series has to go, or the title would still appear. The loop
    // runs over a copy, so deleting doesn't disturb it.
    if (call.query.get('set') === 'ON') watchList.add(entryOf(media).uid);
    else for (const asset of listWatchList(call)) if (entryOf(asset) === entryOf(media)) watchList.delete(asset.uid);
    return undefined;
  },

  vod_get_episode_list(call) {
    requireVendor(call);
    // An unknown series isn't refused: the answer is a result with a count of 0.
    const series = textIn(call, 'series');
    return listJson(
      call,
      call.catalogue.library.episodes.filter(({ season }) => season.series.uid === series),
    );
  },

  vod_search_media(call) {
    const vendor = requireVendor(call);
    const { catalogue, language, nowMs } = call;
    const search = { phrase: textIn(call, 'kwds'), language, assetTypes: [] };
    // Hits are reduced to titles before the vendor is compared, so for a series the vendor of its
    // first episode decides.
    const found = mediaOf(call, searchCatalogue(catalogue, search, nowMs));
    return listJson(
      call,
      found.filter((media) => vendorOf(media) === vendor),
    );
  },

  vod_media_details: (call) => ({ vodMedia: [mediaJson(requireMedia(call), call)] }),

  vod_media_prices(call) {
    requireVendor(call);
    // Ids that lead to no playable title are dropped, so the answer can have fewer prices than
    // were asked for.
    const ids = listParameter(call.query, 'm').filter((id) => findMedia(call, id));
    return { vodMediaPrices: Object.fromEntries(ids.map((id) => [id, priceJson(id, call)])) };
  },

  vod_play_url(call) {
    const media = requireMedia(call);
    return { playURLs: streamsJson(orNotFound(subjectOf(media, call.nowMs), 'stream'), formatOf(media), call) };
  },

  /** An empty list for a title without one. */
  vod_trailer_url(call) {
    const media = requireMedia(call);
    // Only a film can have a trailer. The answer then carries the trailer's id, and otherwise that
    // of the title itself.
    const trailer = media.type === Vrx8AssetType.Movie ? media.trailer : undefined;
    const subject = trailer && subjectOf(trailer, call.nowMs);
    return {
      vodMedia: { id: trailer?.uid ?? media.uid },
      trailerURLs: subject ? streamsJson(subject, 'dash', call) : [],
    };
  },

  vod_get_bookmarks(call) {
    const { bookmarks } = call.household.mainProfile;
    // Titles without a bookmark are left out instead of being reported at 0.
    const ids = listParameter(call.query, 'm').filter((id) => bookmarks.has(id));
    return { bookmarks: Object.fromEntries(ids.map((id) => [id, bookmarks.get(id)?.progress])) };
  },

  /** At 0 there is none any more. */
  vod_bookmark(call) {
    const { household, catalogue, nowMs } = call;
    const media = requireMedia(call);
    if (textIn(call, 'purch') !== findPurchaseId(media.uid, call))
      throw new Refusal(HttpStatus.Forbidden, 'Not bought');
    // Deleting takes an explicit 0: the text "0" passes numberIn, while a missing value becomes
    // NaN and is refused.
    const progressS = numberIn(call, 'bkmk');
    if (progressS === 0) household.mainProfile.bookmarks.delete(media.uid);
    else keepPlaceInTitle(household.mainProfile, media, { progressS, nowMs }, catalogue);
    return undefined;
  },

  vod_purchased_media: (call) =>
    listJson(
      call,
      listKnownPurchases(call).flatMap((id) => findMedia(call, id) ?? []),
    ),

  vod_purchase_media(call) {
    const { household, access, query } = call;
    const { account } = household;
    // The name and password are asked for again, although the device has a session, and are
    // compared before the title is looked up.
    if (query.get('uid') !== account.username || query.get('psw') !== access.getPassword(account)) {
      throw new Refusal(HttpStatus.Forbidden, 'Wrong name or password');
    }
    buy(requireMedia(call), call);
    return undefined;
  },

  vod_stb_purchase_media(call) {
    buy(requireMedia(call), call);
    return undefined;
  },
} satisfies Partial<CommandHandlers>;

/**
 * Refuses in steps: an unknown vendor is forbidden, a missing "m" is a bad request. An unknown id,
 * an asset that can't be played and a title of another vendor all end as not found.
 */
export function requireMedia(call: Call): Programme {
  const vendor = requireVendor(call);
  const media = findMedia(call, textIn(call, 'm'));
  return orNotFound(media && vendorOf(media) === vendor ? media : undefined, 'title');
}

function findMedia({ catalogue }: Call, id: string): Programme | undefined {
  const asset = catalogue.find(id);
  return asset && isMedia(asset) ? asset : undefined;
}

/**
 * Series, seasons and channels can be found in the catalogue too, but are no titles to play or
 * buy.
 */
function isMedia(asset: Asset): asset is Programme {
  const { type } = asset;
  return type === Vrx8AssetType.Movie || type === Vrx8AssetType.Show || type === Vrx8AssetType.Episode;
}

function requireVendor({ query }: Call): string {
  const vendor = VENDORS.find((known) => known === query.get('mv'));
  if (!vendor) throw new Refusal(HttpStatus.Forbidden, 'Not subscribed to this vendor');
  return vendor;
}

/**
 * Folders are kept per vendor: for "genres" the key is the vendor's name, a colon and "genres".
 */
function folderIn(call: Call): string {
  return `${requireVendor(call)}:${textIn(call, 'mf')}`;
}

/**
 * Ids that the catalogue doesn't know are passed over. The result is a new array, which callers
 * may reverse or walk through while they change the watch list.
 */
function listWatchList({ household, catalogue }: Call): Asset[] {
  return [...household.mainProfile.watchList].flatMap((id) => catalogue.find(id) ?? []);
}

/** What lists have in place of a season or an episode. */
function entryOf(asset: Asset): Asset {
  if (asset.type === Vrx8AssetType.Episode) return asset.season.series;
  return asset.type === Vrx8AssetType.Season ? asset.series : asset;
}

/** A series is listed once, as its first episode. What has no folder, such as a channel, is left out. */
function mediaOf({ catalogue }: Call, assets: readonly Asset[]): Programme[] {
  // Two episodes and a season of one series make one entry, shown as the first episode that the
  // library has of it. A series without episodes disappears.
  return unique(assets, entryOf).flatMap((asset) => {
    const entry = entryOf(asset);
    if (entry.type === Vrx8AssetType.Series) {
      return catalogue.library.episodes.find(({ season }) => season.series === entry) ?? [];
    }
    return isMedia(entry) ? entry : [];
  });
}

/**
 * Episodes are sorted by the name of their series, which is also the title that mediaJson gives
 * them. A title without a year counts as year 0 and comes first in ascending order.
 */
const SORT_FIELDS: Readonly<Record<string, (a: Programme, b: Programme, call: Call) => number>> = {
  title: (a, b, { language }) => entryOf(a).title[language].localeCompare(entryOf(b).title[language], language),
  releaseDate: (a, b) => (a.year ?? 0) - (b.year ?? 0),
};

function listJson(call: Call, media: readonly Programme[]): JsonRecord {
  // "title+desc" splits into the field "title" and the order "desc". The plus has to arrive as
  // %2B, since URLSearchParams reads a bare one as a space. An unknown field leaves the list in
  // the order it came.
  const [field = '', order] = (call.query.get('sort') ?? '').split('+');
  const compare = SORT_FIELDS[field];
  const sign = order === 'desc' ? -1 : 1;
  // Sorts a copy, so the caller's list stays as it is. Equal titles keep their order in both
  // directions, as the sort is stable.
  const sorted = compare ? media.toSorted((a, b) => sign * compare(a, b, call)) : media;
  const start = optionalNumberIn(call, 'nidx') ?? 0;
  // Of 45 titles, "nidx" 20 and "nmax" 20 give 20, with more to come as 40 < 45; "nidx" 40 gives
  // the last 5 and no more. Without "nmax" the page runs to the end. A start beyond the end gives
  // null for the list and a count of 0.
  const page = sorted.slice(start, start + (optionalNumberIn(call, 'nmax') ?? sorted.length));
  return {
    vodMedia: unlessEmpty(page.map((one) => mediaJson(one, call))),
    resultsInfo: { count: page.length, hasMore: start + page.length < sorted.length },
  };
}
