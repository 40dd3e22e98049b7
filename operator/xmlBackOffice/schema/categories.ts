/*
 * Describes a category by its properties, its child categories and its content. The category's id
 * serves as the filter for findContent, and the result is kept once per inquiry, so relations and
 * counts sift the same list by kind of asset. The ordinals come from that list too, and so run
 * across all kinds. Recordings are the exception: they are listed separately, and only below
 * personal categories.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { AliasType, CustomPropertyName, SoftLinkQualifier } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { Asset } from '../../catalogue/assets';
import { ADULT_FILTERS, PERSONAL_FILTERS } from '../../catalogue/filters';
import { findContent } from '../../catalogue/folders';
import type { Category } from './categoryTree';
import { findCategory, HOME_ROWS, ROOT } from './categoryTree';
import { isSeries, isWork, titleOf } from './items';
import { perInquiry } from './perInquiry';
import { listRecordings } from './recordings';
import type { Inquiry, Link, Schema } from './schema';

/** What the clients of this back office recommend when they know nothing of the viewer. */
const RECOMMENDED = 'new-films';
const CACHE_MINUTES = 30;

export const categories: Schema<'Category'> = {
  idOf: ({ id }) => id,
  // A filter counts as known if findContent gives anything but undefined, so one with an empty
  // list is still found.
  find: (id, { catalogue, nowMs }) => findCategory(id, (filter) => findContent(catalogue, filter, nowMs) !== undefined),
  properties: {
    Aliases: ({ id }) => [{ type: AliasType.VodBackOfficeId, Value: id }],
    Name: ({ title }, { language }) => title[language],
    SortName: ({ title }, { language }) => title[language],
    // Known only if the category was reached from its parent; one found by id has no ordinal.
    Ordinal: (_category, _inquiry, { ordinal }) => ordinal,
    IsRoot: (category) => category === ROOT,
    IsAdult: ({ id }) => ADULT_FILTERS.some((filter) => filter === id),
    CustomProperties: ({ id, specialFilter, isVolatile }) => [
      { href: CustomPropertyName.CacheTimeInMinutes, Value: `${isVolatile ? 0 : CACHE_MINUTES}` },
      ...(specialFilter ? [{ href: CustomPropertyName.SwimLaneType, Value: specialFilter }] : []),
      ...(isPersonal(id) ? [{ href: CustomPropertyName.IsPersonal, Value: 'True' }] : []),
    ],
    SoftLinks: (category) => [
      ...(category === ROOT
        ? [
            softLink(SoftLinkQualifier.SwimLanesForHome, HOME_ROWS),
            softLink(SoftLinkQualifier.OperatorRecommendationForHome, RECOMMENDED),
          ]
        : []),
      ...(category.page ? [softLink(SoftLinkQualifier.SwimLanes, category.page)] : []),
    ],
    // Counts what the ChildCategories relation finds, so the two agree also while the shop is
    // closed.
    ChildCategoryCount: (category, inquiry) => childrenOf(category, inquiry).length,
    ContainsContentViewableOnCpe: () => true,
    TitleCount: (category, inquiry) => contentOf(category, inquiry).filter(isWork).length,
    SeriesCount: (category, inquiry) => contentOf(category, inquiry).filter(isSeries).length,
  },
  relations: {
    ChildCategories: {
      type: 'Category',
      find: childrenOf,
      // The place among all children, also the hidden ones: if the second of three belongs to a
      // closed shop, the others keep 0 and 2. It is found by identity, so childrenOf has to return
      // the same objects.
      linkOf: ({ children }, child) => ({ ordinal: children.indexOf(child) }),
    },
    Titles: {
      type: 'Title',
      find: (category, inquiry) => contentOf(category, inquiry).filter(isWork).map(titleOf),
      // The content is kept by the uid of the asset, so the place is looked up by the work and not
      // by the title made from it.
      linkOf: (category, { work }, inquiry) => placeOf(category, work, inquiry),
    },
    SeriesCollection: {
      type: 'Series',
      find: (category, inquiry) => contentOf(category, inquiry).filter(isSeries),
      linkOf: placeOf,
    },
    Channels: {
      type: 'Channel',
      find: (category, inquiry) =>
        contentOf(category, inquiry).filter((asset) => asset.type === Vrx8AssetType.EpgStation),
      linkOf: placeOf,
    },
    Events: {
      type: 'Event',
      find: (category, inquiry) =>
        contentOf(category, inquiry).filter((asset) => asset.type === Vrx8AssetType.EpgEvent),
      linkOf: placeOf,
    },
    /** Behind all else. */
    Recordings: {
      type: 'Recording',
      // Recordings with a parent are left out. Not every kind of recording has a parentId, hence
      // the check with "in".
      find: ({ id }, inquiry) =>
        isPersonal(id)
          ? listRecordings(inquiry).filter((recording) => !('parentId' in recording && recording.parentId))
          : [],
      linkOf: () => ({ ordinal: Number.MAX_SAFE_INTEGER }),
    },
  },
};

/**
 * By uid, with the place in the whole list.
 */
type Content = ReadonlyMap<string, readonly [asset: Asset, place: number]>;

/** By category: each of its relations asks for the same. */
const getContents = perInquiry(() => new Map<string, Content>());

function contentOf(category: Category, inquiry: Inquiry): Asset[] {
  return Array.from(listContent(category, inquiry).values(), ([asset]) => asset);
}

function placeOf(category: Category, { uid }: { readonly uid: string }, inquiry: Inquiry): Link {
  // With a film, a series and another film, the titles get 0 and 2 and the series gets 1. What
  // isn't in the list has no ordinal.
  return { ordinal: listContent(category, inquiry).get(uid)?.[1] };
}

function listContent({ id }: Category, inquiry: Inquiry): Content {
  const contents = getContents(inquiry);
  // The content is searched for only at the first call in an inquiry. An unknown filter counts as
  // empty, and that is remembered as well.
  const assets = contents.has(id) ? [] : (findContent(inquiry.catalogue, id, inquiry.nowMs) ?? []);
  const content = contents.get(id) ?? new Map(assets.map((asset, place) => [asset.uid, [asset, place] as const]));
  contents.set(id, content);
  return content;
}

function childrenOf({ children }: Category, { shop }: Inquiry): readonly Category[] {
  // Categories of the shop are hidden while it is closed.
  return children.filter(({ isOfShop }) => shop.isOpen || !isOfShop);
}

function isPersonal(id: string): boolean {
  return PERSONAL_FILTERS.some((filter) => filter === id);
}

function softLink(qualifier: SoftLinkQualifier, id: string): object {
  return { qualifier, id, idType: AliasType.VodBackOfficeId };
}
