/*
 * Describes whatever plays, be it on demand, at a partner, as catch-up or as a recording, and
 * makes the contents that belong to titles and guide events. Most answers branch on the content's
 * kind, because that decides its id, its period, its products and whether a right to it has to be
 * looked up. The first and last moment are worked out in one place each and shared by the
 * availability properties and the links to products. Rights are answered only when the inquiry
 * comes from somebody in particular.
 */
import { Vrx8AccessStatus, Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { AliasType, CustomPropertyName, QuorinEntitlementState } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { GuideEvent } from '../../catalogue/assets';
import { MINUTE_MS } from '../../catalogue/time';
import { accessTo, formatOf, subjectOf } from '../../household/playback';
import type { Product } from '../../shop/products';
import { streamUrl } from '../../streams/streamSource';
import type { Content, Title } from './items';
import { FOREVER, IN_SD, isOnDemand } from './items';
import { FREE, NOT_ENTITLED, productsOfChannel, requireAsker } from './products';
import type { Inquiry, Schema } from './schema';

/**
 * Being a Record over the whole enum, this stops compiling when a status is added without a
 * translation.
 */
const ENTITLEMENTS: Readonly<Record<Vrx8AccessStatus, string>> = {
  [Vrx8AccessStatus.Available]: QuorinEntitlementState.Entitled,
  [Vrx8AccessStatus.Purchasing]: QuorinEntitlementState.PurchaseStarted,
  [Vrx8AccessStatus.Unavailable]: NOT_ENTITLED,
};

/** Its replays begin so many seconds before the programme. */
const EARLY_CHANNEL = 5;
const EARLY_S = 10;

/** It is always about to be taken off. */
const LEAVING_FILM = 'film-100';
const LEAVING_MS = 10 * MINUTE_MS;

/** Sold by one product. */
const FILM_IN_TWO_QUALITIES = 'film-without-currency';

export const contents: Schema<'Content'> = {
  idOf: contentIdOf,
  properties: {
    Aliases: ({ asset: { uid } }) => [
      { type: AliasType.VodBackOfficeId, Value: uid },
      { type: AliasType.IngestId, Value: `ingest-${uid}` },
    ],
    // A guide event has no length of its own: one from 20:00 to 20:30 spans 1,800,000 ms and gives
    // 1800. Other assets carry their seconds.
    DurationInSeconds: (content) =>
      content.asset.type === Vrx8AssetType.EpgEvent
        ? (content.asset.endMs - content.asset.startMs) / 1000
        : content.asset.durationS,
    FirstAvailability: (content) => new Date(firstMsOf(content)),
    LastAvailability: (content, { nowMs }) => new Date(lastMsOf(content, nowMs)),
    // The first moment counts as available, the last no longer does.
    IsAvailable: (content, { nowMs }) => firstMsOf(content) <= nowMs && nowMs < lastMsOf(content, nowMs),
    EntitlementState: entitlementOf,
    /** What was bought for good has none. */
    EntitlementEnd(content, inquiry) {
      // Asking for the state first also refuses an inquiry on nobody's behalf. After that the
      // order matters: a known end wins, then an asset with offers counts as bought and gets no
      // end, and what is simply included lasts as long as the content does.
      if (entitlementOf(content, inquiry) !== QuorinEntitlementState.Entitled) return undefined;
      const { untilMs } = accessTo(inquiry, content.asset);
      if (untilMs !== undefined) return new Date(untilMs);
      const isBought = inquiry.shop.getOffers(content.asset.uid).length > 0;
      return isBought ? undefined : new Date(lastMsOf(content, inquiry.nowMs));
    },
    // The rating of a guide event sits on its programme, not on the event.
    IsAdult: ({ asset }) => (asset.type === Vrx8AssetType.EpgEvent ? asset.programme : asset).rating === '18',
    IsViewableOnCpe: () => true,
    IsRecording: (content) => content.kind === 'recording' && content.recording.state === 'running',
    CustomProperties({ kind, asset }) {
      if (kind === 'partner') {
        return [
          { href: CustomPropertyName.DeeplinkUrl, Value: `https://partner.example/watch/${asset.uid}` },
          { href: CustomPropertyName.ExternalContentProvider, Value: asset.partner },
        ];
      }
      // For anything but a movie this is false, for a movie without a manager undefined. Both
      // leave the list empty.
      const manager = asset.type === Vrx8AssetType.Movie && asset.manager;
      return manager ? [{ href: CustomPropertyName.ManagedBy, Value: manager }] : [];
    },
    RecommendedPlaybackNPT: ({ kind, asset }) =>
      kind === 'catchUp' && asset.channel.number === EARLY_CHANNEL ? EARLY_S : 0,
    PlayInfos: addressOf,
    ProductCount: (content, inquiry) => productsOf(content, inquiry).length,
  },
  relations: {
    Products: {
      type: 'Product',
      find: productsOf,
      // The period belongs to the pair of content and product, not to the product: the same
      // product can be linked to many contents. Products read such a link for
      // RelationAvailabilityStart and RelationAvailabilityEnd.
      linkOf: (content, _product, { nowMs }) => ({ fromMs: firstMsOf(content), untilMs: lastMsOf(content, nowMs) }),
    },
  },
};

/**
 * One film can have three contents, so the suffixes keep their ids apart: for uid "film-7" they
 * would be "film-7", "film-7-at-partner" and "film-7-sd". A recording goes by its own id, since
 * one programme may be recorded more than once.
 */
function contentIdOf(content: Content): string {
  if (content.kind === 'recording') return content.recording.id;
  if (content.kind === 'partner') return `${content.asset.uid}-at-partner`;
  return content.asset.uid + (content.kind === 'onDemand' && content.isInSd ? IN_SD : '');
}

/** Named ahead, so that nobody has to ask again once the programme has begun. */
export function catchUpOf(event: GuideEvent, { nowMs }: Inquiry): Content[] {
  // An event without a catch-up end counts as 0 and so has none, and at the very moment of the end
  // the content is gone.
  return (event.catchUpEndMs ?? 0) > nowMs ? [{ kind: 'catchUp', asset: event }] : [];
}

/**
 * A title that is only on television has no contents here, as its catch-up hangs on the event. The
 * plain on-demand content comes first.
 */
export function contentsOf(title: Title): Content[] {
  if (!isOnDemand(title)) return [];
  const { work } = title;
  const hasPartner = work.type === Vrx8AssetType.Movie && work.partner;
  return [
    { kind: 'onDemand', asset: work },
    ...(work.uid === FILM_IN_TWO_QUALITIES ? [{ kind: 'onDemand', asset: work, isInSd: true } as const] : []),
    ...(hasPartner ? [{ kind: 'partner', asset: work } as const] : []),
  ];
}

/**
 * A coming programme already has its catch-up content, but its first moment lies ahead, so
 * IsAvailable stays false until it begins.
 */
function firstMsOf(content: Content): number {
  if (content.kind === 'recording') return content.recording.startMs;
  return content.kind === 'catchUp' ? content.asset.startMs : FOREVER.fromMs;
}

function lastMsOf({ kind, asset }: Content, nowMs: number): number {
  // Tested before the kind, so it also covers the partner's content of that film. Reckoned from
  // the inquiry's time, the end moves along with the clock.
  if (asset.uid === LEAVING_FILM) return nowMs + LEAVING_MS;
  return (kind === 'catchUp' && asset.catchUpEndMs) || FOREVER.untilMs;
}

/**
 * The check comes before the shortcut for recordings and partners, so that even those are refused
 * when nobody in particular asks.
 */
function entitlementOf(content: Content, inquiry: Inquiry): string {
  requireAsker(inquiry);
  if (content.kind === 'recording' || content.kind === 'partner') return QuorinEntitlementState.Entitled;
  return ENTITLEMENTS[accessTo(inquiry, content.asset).status];
}

/** Trailers and recordings have none of their own. */
function productsOf({ kind, asset }: Content, inquiry: Inquiry): readonly Product[] {
  // The order decides: a trailer is sent away before its offers are looked at, and catch-up takes
  // what its channel gives, even an empty list. Only on-demand and partner contents fall back to
  // the free product, so their ProductCount is at least 1.
  if (kind === 'recording' || asset.type === Vrx8AssetType.Trailer) return [];
  if (kind === 'catchUp') return productsOfChannel(asset.channel, inquiry);
  const offers = kind === 'onDemand' ? inquiry.shop.getOffers(asset.uid) : [];
  return offers.length > 0 ? offers : [FREE];
}

/** A preview plays without a session. */
function addressOf({ asset }: Content, { origin, nowMs }: Inquiry): object | undefined {
  const subject = asset.type === Vrx8AssetType.Trailer ? subjectOf(asset, nowMs) : undefined;
  return subject && { Location: { type: 'sessionless', Uri: streamUrl(origin, subject, formatOf(asset)) } };
}
