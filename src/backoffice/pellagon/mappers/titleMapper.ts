import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, numberOf, recordsOf, textOf } from '../../../core/lenient';
import { broadcastNowMs } from '../../../core/serverClock';
import { DAY_MS } from '../../../core/time';
import { readEach, readRecord } from '../../../core/wire';
import { OfferObject } from '../../../model/commerce/OfferObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { EmbeddedTrailer } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState, MediaType, ProductType, SeriesType, TitleType } from '../../../model/media/mediaTypes';
import { NONE } from '../../../model/media/none';
import { ProductObject } from '../../../model/media/ProductObject';
import { ContentObject } from '../../../model/media/productBased/ContentObject';
import { SeriesObject } from '../../../model/media/SeriesObject';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import type { RatingScale } from '../settings/RatingScale';
import { seasonIdOf } from './eventMapper';
import { peopleAndGenres, titleMetadata } from './metadata';
import { episodePictures, seasonPictures, titlePictures } from './pictures';
import type { Price } from './price';
import { findPrice } from './price';
import { selectStream } from './streams';

const YEAR_MS = 365 * DAY_MS;

/** How a title can be had. */
export interface TitlePrice {
  readonly price?: Price;
  readonly isPurchased: boolean;
  readonly isSubscriptionOnly: boolean;
  readonly subscriptions: readonly { readonly id: string; readonly name: string; readonly isSubscribed: boolean }[];
}

/** By title id. */
export function pricesFromJson({ vodMediaPrices }: Fields): ReadonlyMap<string, TitlePrice> {
  return new Map(
    Object.entries(fieldsOf(vodMediaPrices)).map(([id, json]) => {
      const { price, isPurchased, isSubscriptionOnly, svodProd } = fieldsOf(json);
      const subscriptions = Object.entries(fieldsOf(svodProd)).map(([productId, product]) => {
        const { name, subscribed } = fieldsOf(product);
        return { id: productId, name: textOf(name), isSubscribed: subscribed === true };
      });
      const flags = { isPurchased: isPurchased === true, isSubscriptionOnly: isSubscriptionOnly === true };
      return [id, { price: findPrice(price), ...flags, subscriptions }];
    }),
  );
}

/** It may be bought by itself, whatever else it is part of. */
export function isSoldAlone({ isSubscriptionOnly, subscriptions }: TitlePrice): boolean {
  return subscriptions.length === 0 || !isSubscriptionOnly;
}

/** A list has a series as the title that stands for it. */
export function mediaFromJson({ vodMedia }: Fields, scale: RatingScale): MediaObject[] {
  return readEach(vodMedia ?? [], 'vodMedia', (json) => {
    const { fields } = readRecord(json, 'vodMedia');
    return fields.seriesID ? seriesFromJson(fields, scale) : titleFromJson(fields, scale);
  });
}

/** A row doesn't ask for the viewer's right. Whoever opens the title does. */
export function titleFromJson(
  json: unknown,
  scale: RatingScale,
  { state = EntitlementState.Unknown, price }: { state?: EntitlementState; price?: TitlePrice } = {},
): TitleObject {
  const wire = readRecord(json, 'title');
  const media = wire.fields;
  const episode = episodeOf(media);
  const title = new TitleObject(wire.id('id'), textOf(media.title), TitleType.VOD, titleMetadata(media), episode);
  title.ordinal = numberOf(media.episodeNum, -1);
  title.vendor = textOf(media.vendor);
  title.pictures = episode ? episodePictures(media) : titlePictures(media);
  title.pcRatings = scale.ratingsOf(media);
  const hasStream = recordsOf(media.sourceSummary).length > 0 && title.metadata.duration > 0;
  title.contents = hasStream ? [contentOf(title, state, price)] : NONE;
  title.entitlementState = hasStream ? state : EntitlementState.Unknown;
  return title;
}

export function seriesFromJson(json: Fields, scale: RatingScale): SeriesObject {
  const series = new SeriesObject(idOf(json.seriesID), textOf(json.title), peopleAndGenres(json), SeriesType.Series);
  series.pictures = titlePictures(json);
  return describe(series, json, scale);
}

/** From one of its episodes. */
export function seasonFromJson(json: Fields, scale: RatingScale): SeriesObject {
  const metadata = peopleAndGenres(json);
  const number = numberOf(json.season, -1);
  const season = new SeriesObject(seasonIdOf(json), textOf(json.title), metadata, SeriesType.Season, number);
  season.parentSeriesId = idOf(json.seriesID);
  season.pictures = seasonPictures(json);
  return describe(season, json, scale);
}

function describe(series: SeriesObject, json: Fields, scale: RatingScale): SeriesObject {
  series.vendor = textOf(json.vendor);
  series.pcRatings = scale.ratingsOf(json);
  return series;
}

class EmbeddedTrailerObject extends TitleObject {
  override getType(): MediaType.EmbeddedTrailer {
    return MediaType.EmbeddedTrailer;
  }
}

/** It plays without any right to the title. Nothing where there is none, or none that this device plays. */
export function findTrailerInJson({ vodMedia, trailerURLs }: Fields, title: TitleObject): EmbeddedTrailer | undefined {
  const playbackStream = selectStream(trailerURLs);
  if (!playbackStream) return undefined;
  const trailer = new EmbeddedTrailerObject(title.id, title.name, TitleType.VOD, title.metadata);
  trailer.isTrailer = true;
  trailer.parentId = title.id;
  trailer.entitlementState = EntitlementState.Entitled;
  trailer.pcRatings = title.pcRatings;
  trailer.pictures = title.pictures;
  trailer.contents = [lasting(new ContentObject(idOf(fieldsOf(vodMedia).id), NONE, EntitlementState.Entitled))];
  trailer.customProperties = { playbackStream };
  return trailer;
}

function episodeOf(json: Fields): Episode | null {
  const { seriesID, season, episodeNum, episodeName, title, vendor } = json;
  const number = numberOf(episodeNum);
  if (!seriesID || number < 0) return null;
  return {
    seriesId: idOf(seriesID),
    seriesName: textOf(title),
    seasonId: seasonIdOf(json),
    seasonName: '',
    seasonNumber: numberOf(season, -1),
    title: textOf(episodeName) || textOf(title),
    number: number || -1,
    vendor: textOf(vendor),
  };
}

/** Nobody says when a rental ends. */
class TitleContent extends ContentObject {
  override rentalEnd(): undefined {
    return undefined;
  }
}

function contentOf({ id, metadata }: TitleObject, state: EntitlementState, price?: TitlePrice): ContentObject {
  const content = new TitleContent(id, price && productsOf(price), state);
  content.duration = metadata.duration;
  return lasting(content);
}

/** Only the viewer's right decides, never a date. */
function lasting(content: ContentObject): ContentObject {
  const nowMs = broadcastNowMs();
  content.firstAvailability = new Date(nowMs - DAY_MS);
  content.lastAvailability = content.entitlementEnd = new Date(nowMs + YEAR_MS);
  return content;
}

function productsOf(price: TitlePrice): ProductObject[] {
  const products = price.subscriptions.map(({ id, name, isSubscribed }) =>
    Object.assign(new ProductObject(id), {
      name,
      type: ProductType.Subscription,
      entitlementState: isSubscribed ? EntitlementState.Entitled : EntitlementState.NotEntitled,
    }),
  );
  return isSoldAlone(price) ? [...products, saleOf(price.price)] : products;
}

/** The content says whether the viewer has it already. */
function saleOf(price: Price | undefined): ProductObject {
  const product = new ProductObject('TvodProduct');
  product.type = price?.amount === 0 ? ProductType.Free : ProductType.TransactionRent;
  product.isAvailableToRent = price !== undefined;
  product.entitlementState = EntitlementState.Entitled;
  if (price) {
    const { amount, currency } = price;
    product.offers = [
      new OfferObject({ id: 'TvodOffer', price: amount, currency, paymentMethodId: PaymentMethodId.Billing }),
    ];
  }
  return product;
}
