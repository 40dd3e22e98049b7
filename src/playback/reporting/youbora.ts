/*
 * Builds the custom dimensions for the Youbora analytics, as number and text. The configuration
 * lists which parameter goes under which number; for each entry the customer's own data comes
 * first, then the rule that `PARAMETERS` holds for the name. The rules draw on the playing
 * content, the user, the device and the entitled products. An entry with neither source is left
 * out, whereas an empty text is sent.
 */
import { boProxy } from '../../backoffice/core/boProxy';
import { findDeviceId, findIdentityId } from '../../backoffice/core/deviceIdentifiers';
import { fieldsOf, idOf } from '../../core/lenient';
import { compactMap } from '../../core/lists';
import { mw } from '../../core/mw';
import type { MediaObject } from '../../model/media/MediaObject';
import { findTitle } from '../../model/media/mediaParts';
import { ContentType, ProductType } from '../../model/media/mediaTypes';
import type { Product } from '../../model/media/Product';
import { deviceInfo } from '../../platform/deviceInfo';
import { appVersion } from '../../platform/environment';
import { isAndroidLauncher, isATV } from '../../platform/flags';

/** It may name the viewer: don't log it. */
export interface YouboraCustomDimension {
  readonly dimension: number;
  readonly value: string;
}

export interface DimensionContext {
  /** How the content is sold; empty for live content. */
  readonly contentType: string;
  readonly isTrailer: '0' | '1';
}

type ProductTest = (product: Product) => boolean;

const isSubscription: ProductTest = ({ type }) => type === ProductType.Subscription;
/**
 * A price of 0 counts as not purchased, so such a product is listed as granted.
 */
const isPurchased: ProductTest = (product) => 'purchasedPrice' in product && Boolean(product.purchasedPrice);
/**
 * The plain negation puts each owned product into exactly one of the two groups.
 */
const isGranted: ProductTest = (product) => !isPurchased(product);

/** By the names that the settings use. Any other, such as "empty-value", is filled only by the customer's own data. */
const PARAMETERS = new Map<string, (context: DimensionContext) => string>([
  ['content-type', ({ contentType }) => contentType],
  ['main-user-id', () => findIdentityId() ?? ''],
  ['is-trailer', ({ isTrailer }) => isTrailer],
  ['device-id', () => (isAndroidLauncher ? deviceInfo.getSerialNumber() : (findDeviceId() ?? ''))],
  ['owned-products', () => listProducts()],
  ['owned-subscriptions', () => listProducts(isSubscription)],
  ['granted-products', () => listProducts(isGranted)],
  ['granted-subscriptions', () => listProducts(isGranted, isSubscription)],
  ['purchased-products', () => listProducts(isPurchased)],
  ['purchased-subscriptions', () => listProducts(isPurchased, isSubscription)],
  ['user-email', () => boProxy.sso.getUserDetails().email ?? ''],
  ['profile-name', () => mw.customer.currentProfile?.name ?? ''],
  ['firmware-version', describeFirmware],
  ['apk-version', () => (isATV ? appVersion : '')],
  ['application-version', () => appVersion],
]);

export function getYouboraCustomDimensions(
  media: MediaObject,
  contentType: ContentType,
  transactionType = '',
): YouboraCustomDimension[] {
  const context: DimensionContext = {
    contentType: contentType === ContentType.LIVE ? '' : transactionType,
    isTrailer: findTitle(media)?.isTrailer ? '1' : '0',
  };
  return compactMap(mw.configuration.youbora.CustomDimensions, (entry) => mapYouboraDimensions(entry, context));
}

function mapYouboraDimensions(
  { dimension, parameter }: { readonly dimension?: number; readonly parameter?: string },
  context: DimensionContext,
): YouboraCustomDimension | undefined {
  // Compares with undefined, so a dimension numbered 0 passes. An entry without a parameter name
  // is dropped even if the customer's data has a value for its number.
  if (dimension === undefined || !parameter) return undefined;
  const ownValues = fieldsOf(fieldsOf(mw.customer.getCustomData()).Youbora);
  // `||` lets an empty own value fall back to the rule, and the rule runs only then. For a name
  // without a rule the optional call gives undefined.
  const value = idOf(ownValues[`ExtraParameter${dimension}`]) || PARAMETERS.get(parameter)?.(context);
  // Testing for truth here would also drop the empty values, such as the content type of a live
  // channel.
  return value === undefined ? undefined : { dimension, value };
}

/**
 * A product must pass all the tests given; with none, `every` holds for each product and the whole
 * list is named. No match gives an empty text, which is still sent.
 */
function listProducts(...tests: ProductTest[]): string {
  return mw.catalog.entitledProducts
    .getProducts()
    .filter(({ product }) => tests.every((test) => test(product)))
    .map(({ product }) => product.name)
    .join(',');
}

function describeFirmware(): string {
  // `||` also passes over an empty firmware version and takes the system version instead.
  const system = `${deviceInfo.getSystemName()} ${deviceInfo.getFirmwareVersion() || deviceInfo.getSystemVersion()}`;
  return `${system}; ${deviceInfo.getManufacturer()} ${deviceInfo.getModel()}; release`;
}
