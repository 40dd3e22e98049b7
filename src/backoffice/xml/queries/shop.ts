/*
 * Asks what products there are, what was ordered and which titles are owned, and sends purchases
 * and cancellations. The requests differ in whom they name: product lists and orders go by
 * customer and device, with the profile added for product lists, owned titles go by profile, and
 * actions go by customer and profile. Conditions come from lookup tables keyed by the model's
 * enums and are then joined into one filter. Purchase and unsubscribe share one helper, which
 * marks both as not to be repeated.
 */
import { ProductFilter } from '../../../model/commerce/orderTypes';
import { ProductType } from '../../../model/media/mediaTypes';
import type { OrdersQuery } from '../../core/adapter/PurchaseOperations';
import { OwnedSource } from '../../core/adapter/PurchaseOperations';
import { PagingResultCountMode, ProductAction, Props, Propset, Relations, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import type { QueryRecord } from '../transport/documents';
import {
  createActionQuery,
  createPagingParameter,
  createResourceQuery,
  createRootRelationQuery,
} from '../transport/documents';
import { ofCustomer, ofProfile } from './askers';
import { all, hasContents, hasProducts, hasPurchasedPrice, hasTitles, isEntitled, isPayPerView } from './filters';
import { contentsPart, descending, isRatedSuitable, isSuitable, seriesPart } from './parts';

/**
 * The Record type demands a term for each ProductFilter, so a new filter won't compile until it
 * has one here.
 */
const TERMS: Readonly<Record<ProductFilter, string>> = {
  [ProductFilter.Entitled]: isEntitled,
  [ProductFilter.NotEntitled]: 'EntitlementState=="NotEntitled"',
  [ProductFilter.Available]: 'IsAvailable==true',
  [ProductFilter.HasOfferPrice]: '!(isnull(OfferPrice))',
  [ProductFilter.HasPurchasedPrice]: hasPurchasedPrice,
};

/**
 * A product type without an entry adds no condition, so products of all types are then asked for.
 */
const KINDS: Readonly<Partial<Record<ProductType, string>>> = {
  [ProductType.Subscription]: 'Type==Subscription',
  [ProductType.Transaction]: 'Type==Transaction',
};

/**
 * Leaves out the profile: getOrders uses it as it is, and getProducts adds the ProfileId itself.
 */
const ofDevice = ({ customerId, deviceId }: QueryFacts) => ({ CustomerId: customerId, CpeId: deviceId });

export interface ProductsQuery {
  readonly filters?: readonly ProductFilter[];
  readonly productType?: ProductType;
}

/** On offer, or had already. Packages come with their channels. */
export const getProducts =
  ({ filters = [], productType }: ProductsQuery): Question =>
  (facts) => {
    const { Product, Channel } = facts.propertyLists;
    const isPackage = productType === ProductType.Subscription;
    // All given filters have to hold at once: Entitled and Available with a Subscription make
    // three joined conditions. With no type and no filters there is nothing to join, and the empty
    // result becomes undefined so that no filter is sent.
    const query = {
      props: isPackage ? Product.subscriptionDetails : Product.personal,
      filter: all(productType && KINDS[productType], ...filters.map((filter) => TERMS[filter])) || undefined,
      Channels: isPackage ? { props: Channel.basic } : undefined,
    };
    const identity = { ...ofDevice(facts), ProfileId: facts.profileId };
    return createRootRelationQuery(facts, { identity, relationName: Relations.Products, query });
  };

/** With what has become of its purchase, or of its end. */
export const getProduct =
  (id: string): Question =>
  (facts) => {
    const { options, subscriptionDetails } = facts.propertyLists.Product;
    const product = { resourceType: Resources.Product, resourceId: id };
    // The same options list is asked for after a purchase or a cancellation, so both answers
    // describe the product's options with the same properties.
    const query = { props: `${options},${subscriptionDetails}` };
    return createResourceQuery(facts, { ...ofCustomer(facts), ...product, query });
  };

/** The ids of the titles and the programmes that are sold with it. */
export const getProductContents =
  (id: string): Question =>
  (facts) => {
    const product = { resourceType: Resources.Product, resourceId: id };
    // The pay-per-view condition is added only if events have the IsPpv property at this back
    // office. Otherwise the events just need titles.
    const isSold = facts.capabilities.hasProperties(Resources.Event, Props.IsPpv);
    const query = {
      propset: Propset.None,
      ContentsTitles: { propset: Propset.None },
      Events: { propset: Propset.None, filter: all(hasTitles, isSold && isPayPerView) },
    };
    return createResourceQuery(facts, { ...ofCustomer(facts), ...product, query });
  };

/** What was paid for. Two of the titles that it unlocks tell whether there is a single one. */
export const getOrders =
  ({ page, size = 0, sort }: OrdersQuery = {}): Question =>
  (facts) => {
    // Pages count from 1: page 3 with a size of 20 gives (3 - 1) * 20 = 40. Page 0 or a missing
    // page is raised to 1 and so starts at 0, never below. The result is used only when a page is
    // named and the size is above 0; otherwise the orders are asked for without paging.
    const paging = { offset: (Math.max(page ?? 0, 1) - 1) * size, pageSize: size };
    const query = {
      props: facts.propertyLists.Product.list,
      filter: all(hasPurchasedPrice, isSuitable(facts)),
      sort: sort ? descending(Props.EntitlementStart) : Props.EntitlementStart,
      paging:
        page !== undefined && size > 0
          ? createPagingParameter({ ...paging, resultCountMode: PagingResultCountMode.TotalCount })
          : undefined,
      ContentsTitles: { propset: Propset.None, limit: 2 },
    };
    const identity = ofDevice(facts);
    return createRootRelationQuery(facts, { identity, relationName: Relations.PurchasedProducts, query });
  };

/**
 * Bought and rented differ in whether the rental period ends. A source without an entry isn't
 * narrowed, and ownedContents then hands the contents back unchanged.
 */
const SOURCES: Readonly<Partial<Record<OwnedSource, string>>> = {
  [OwnedSource.Bought]: 'IsRentalPeriodIndefinite==true',
  [OwnedSource.Rented]: 'IsRentalPeriodIndefinite==false',
};

/** The latest first. */
export const getOwnedTitles =
  (source: OwnedSource): Question =>
  (facts) => {
    // EventCount==0 keeps titles with airings out of the list, and hasContents asks for something
    // to play.
    const query = {
      props: facts.propertyLists.Title.basic,
      filter: all('EventCount==0', hasContents, isRatedSuitable(facts)),
      sort: descending(Props.EntitlementStart),
      SeriesCollection: seriesPart(facts),
      Contents: ownedContents(contentsPart(facts), SOURCES[source]),
    };
    return createRootRelationQuery(facts, {
      ...ofProfile(facts.profileId),
      relationName: Relations.PurchasedTitles,
      query,
    });
  };

function ownedContents(contents: QueryRecord, isOfSource: string | undefined): QueryRecord {
  if (!isOfSource) return contents;
  // The source has to be applied on two levels: here it picks the products that are entitled and
  // of the right kind, and below hasProducts is added to the filter of the contents. For Rented
  // the products need IsRentalPeriodIndefinite==false. The spreads build new objects, so the
  // contents passed in stay as they were.
  const Products = { ...contents.Products, filter: all(isEntitled, isOfSource) };
  return { ...contents, filter: all(contents.filter, hasProducts), Products };
}

/** Charges the customer's bill. */
export const purchase = (id: string, offerId: string): Question =>
  actOnProduct(ProductAction.Purchase, id, { OfferId: offerId });

export const unsubscribe = (id: string): Question => actOnProduct(ProductAction.Unsubscribe, id);

/**
 * Unsubscribing passes no args, as there is no offer to name. The options of the product are asked
 * for along with the action, so the caller gets its state afterwards.
 */
function actOnProduct(actionName: ProductAction, resourceId: string, args?: { readonly OfferId: string }): Question {
  return (facts) => {
    const action = { actionName, resourceType: Resources.Product, resourceId, args };
    const identity = { CustomerId: facts.customerId, ProfileId: facts.profileId };
    const options = { props: facts.propertyLists.Product.options };
    // Set after the spread so that it holds in any case: a purchase that is sent a second time
    // could be charged a second time.
    return { ...createActionQuery(facts, { identity, ...action, options }), doNotRepeat: true };
  };
}
