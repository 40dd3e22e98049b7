/*
 * Answers questions about channels, and about the policy that says whether the viewer is at home,
 * through tables that map each property name to a function of the item and the inquiry. Time,
 * language, shop and household are read from the inquiry, so the same channel can be described
 * differently from one answer to the next. Relations lead on to the channel's guide events, its
 * policy and the products that unlock it. The two recording checks stand apart: one looks at the
 * channel alone, the other also at the catalogue and the household.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { AliasType, CustomPropertyName } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { Channel } from '../../catalogue/assets';
import { MINUTE_MS } from '../../catalogue/time';
import { GENRE_NAMES } from '../../catalogue/words/genreNames';
import { CHANNEL_GENRES } from '../../deployment';
import { formatOf, subjectOf } from '../../household/playback';
import { RECORDABLE_FOR_MS } from '../../household/Recorder';
import { streamUrl } from '../../streams/streamSource';
import { picturesOf } from './descriptions';
import { productsOfChannel } from './products';
import type { Inquiry, Schema } from './schema';

/** Of it only what is yet to come, or over, can be recorded. */
const UPCOMING_ONLY_CHANNEL = 44;

export const channels: Schema<'Channel'> = {
  idOf: ({ uid }) => uid,
  find(id, { catalogue }) {
    const asset = catalogue.find(id);
    // The catalogue finds assets of several types by id, so a film's id must not pass for a
    // channel.
    return asset?.type === Vrx8AssetType.EpgStation ? asset : undefined;
  },
  properties: {
    LogicalChannelNumber: ({ number }) => number,
    IsViewableOnCpe: () => true,
    Name: ({ title }, { language }) => title[language],
    LongName: ({ title }, { language }) => title[language],
    Pictures: picturesOf,
    IsAdult: ({ isAdult = false }) => isAdult,
    AllGenres: ({ genre }, { language }) => [
      { href: `${CHANNEL_GENRES}:${genre}`, Value: GENRE_NAMES[genre][language] },
    ],
    CustomProperties: ({ link }) => (link ? [{ href: CustomPropertyName.IsVirtual, Value: 'True' }] : []),
    SoftLinks: ({ link }) => (link ? [{ ...link, idType: AliasType.VodBackOfficeId }] : []),
    ShortSynopsis: ({ genre }, { language }) => GENRE_NAMES[genre][language],
    IsPpv: (channel, { shop }) => shop.isPayPerView(channel),
    // One range for each pair of airing and offer: an airing with two offers gives two ranges with
    // the same times, told apart by the offer's id in Value. An airing without offers adds none.
    PpvRanges: (channel, inquiry) =>
      inquiry.shop.isPayPerView(channel)
        ? inquiry.airings.ofChannel(channel, inquiry.nowMs).flatMap(({ uid, startMs, endMs }) =>
            inquiry.shop.getOffers(uid).map(({ id }) => ({
              start: new Date(startMs),
              end: new Date(endMs),
              Value: `${id}`,
            })),
          )
        : [],
    IsNetworkRecordingAllowed: isRecordable,
    RecordingInThePastLimit: () => RECORDABLE_FOR_MS / MINUTE_MS,
    OngoingEventRecording: (channel) => (canRecordWhatRuns(channel) ? 'FromStart' : 'NotAllowed'),
    Locations(channel, { origin, nowMs }) {
      // This channel returns before any stream is looked up, so its locations depend neither on
      // the origin nor on the time.
      if (channel.number === 1) return [{ Value: 'DVBT://233a.1004.1044' }, { Value: 'FallbackAvailable=True' }];
      const subject = subjectOf(channel, nowMs);
      return subject ? [{ Value: streamUrl(origin, subject, formatOf(channel)) }] : [];
    },
  },
  relations: {
    Events: {
      type: 'Event',
      find: (channel, { catalogue }, { fromMs, toMs }) => catalogue.guide.getEvents(channel, fromMs, toMs),
    },
    Policies: { type: 'Policy', find: (_channel, { whereabouts }) => [whereabouts] },
    Products: { type: 'Product', find: productsOfChannel },
  },
};

/** Whoever may not watch from here is told so by the policies of the channels. */
export const policies: Schema<'Policy'> = {
  // The item is the whereabouts itself: 'home' gives "location-home" and is available, any other
  // value is not.
  idOf: (whereabouts) => `location-${whereabouts}`,
  properties: { IsAvailableByPolicy: (whereabouts) => whereabouts === 'home' },
  relations: {},
};

export function canRecordWhatRuns({ number }: Channel): boolean {
  return number !== UPCOMING_ONLY_CHANNEL;
}

/**
 * All three must hold. The catalogue's list is searched by identity, so pass the channel object
 * that the catalogue holds: a copy with the same uid would count as not recordable.
 */
export function isRecordable(channel: Channel, { catalogue, household, nowMs }: Inquiry): boolean {
  return channel.kind === 'television' && catalogue.channels.includes(channel) && household.hasChannel(channel, nowMs);
}
