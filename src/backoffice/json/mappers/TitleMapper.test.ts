/*
 * Checks how titles, episodes, series and seasons are read from assets, through the exported
 * mappers and without mocking them. A small film asset is the base that most cases extend, and the
 * clock is fixed so that rental periods give the same result on each run.
 */
import { beforeEach, expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { ContentTransactionType, EntitlementState, ProductType } from '../../../model/media/mediaTypes';
import { ProductObject } from '../../../model/media/ProductObject';
import { deviceInfo } from '../../../platform/deviceInfo';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { Vrx8AccessStatus } from '../protocol/vocabulary';
import type { MappingOptions } from './MappingOptions';
import { seasonFromJson, seasonsFromJson, seriesFromJson } from './SeriesMapper';
import { episodesFromJson, titleFromJson } from './TitleMapper';

const film = { uid: 'film', assetType: 'movie' };
const status = Vrx8AccessStatus.Available;
/**
 * Two days after the fixed clock, so a right that lasts until then is still valid.
 */
const availableTo = new Date('2030-01-04T00:00Z');
const free = Object.assign(new ProductObject('free'), { type: ProductType.Free });
const { Entitled, EntitlementInProgress, NotEntitled, Unknown } = EntitlementState;
const { Bought, Rented, Free, None } = ContentTransactionType;

// Bound anew before each test, as whether a title may be played depends on the time.
beforeEach(() => bindFakeModelContext({ nowMs: () => Date.parse('2030-01-02T00:00Z') }));

// No access at all leaves the entitlement unknown, while access without a status means not
// entitled. An available title counts as bought, as rented once it has an end date, and as free
// when a free product sells it, even with an end date. The sixth case ended an hour before the
// fixed clock: it is still entitled and rented, but may not be played. A purchase in progress has
// no transaction type yet, even with a free product.
it.each<[MappingOptions, EntitlementState, ContentTransactionType, boolean]>([
  [{}, Unknown, None, false],
  [{ assetAccess: {} }, NotEntitled, None, false],
  [{ assetAccess: { status: Vrx8AccessStatus.Purchasing }, products: [free] }, EntitlementInProgress, None, false],
  [{ assetAccess: { status } }, Entitled, Bought, true],
  [{ assetAccess: { status, availableTo } }, Entitled, Rented, true],
  [{ assetAccess: { status, availableTo: new Date('2030-01-01T23:00Z') } }, Entitled, Rented, false],
  [{ assetAccess: { status, availableTo }, products: [free] }, Entitled, Free, true],
])('holds a title with %j as %s, %s', (options, entitlementState, transactionType, isPlayAllowed) => {
  const title = titleFromJson(film, options);
  expect(title).toMatchObject({ entitlementState, contents: [{ transactionType, products: options.products ?? [] }] });
  expect(title.isPlayAllowed()).toBe(isPlayAllowed);
});

it('lets a title be downloaded only when the right to it says so', () => {
  expect(titleFromJson(film, { assetAccess: { status, downloadable: true } }).isDownloadable).toBe(true);
  // A right that says nothing about downloading counts as a no.
  expect(titleFromJson(film, { assetAccess: { status } }).isDownloadable).toBe(false);
});

it('offers the complete links for this type of device after the own content', () => {
  const metadata = { providerName: 'Other', devices: [deviceInfo.deviceType] };
  const link = { id: 'link', sourceUrl: 'other://film', metadata };
  // The first three links each lack one thing: an address, a provider name, or this type of
  // device. Only the last is complete.
  const deepLink = [
    { ...link, sourceUrl: '' },
    { ...link, metadata: { ...metadata, providerName: '' } },
    { ...link, metadata: { ...metadata, devices: ['toaster'] } },
    link,
  ];
  const title = titleFromJson({ ...film, externalIds: { playbackId: 'p', odd: {} }, externalResources: { deepLink } });
  // The first content is the title's own, and its external id that is no text is left out. The
  // second is the link, which has none.
  expect(title.contents.map(({ externalIds }) => externalIds)).toEqual([{ playbackId: 'p' }, {}]);
  expect(title.entitlementState).toBe(Unknown);
  // The link can be played although the entitlement is unknown.
  expect(title.getPlayable()).toMatchObject({ id: 'link', externalLink: { url: 'other://film', provider: 'Other' } });
});

it('gives a title its previews, with the streams that have an address, and its calls to action', () => {
  // The first stream has no address, so the preview must come out with the second one only.
  const stream = [{ id: 'bare' }, { id: 's', metadata: { streamType: 'hls', cdnUrl: '/clip' } }];
  // Each relation is a single record here, not a list, and must be read all the same.
  const relations = {
    preview: { uid: 'clip', externalResources: { stream } },
    cta: { uid: 'shop', relationAttributes: { displayStartTime: 1, displayEndTime: 2 } },
  };
  // A number of 0 is a real ordinal and must not turn into -1.
  expect(titleFromJson({ ...film, number: 0, contentProvider: 'Studio', relations })).toMatchObject({
    ordinal: 0,
    contentProvider: 'Studio',
    previews: [{ id: 'clip', streams: [{ id: 's', type: 'hls', url: '/clip' }] }],
    ctaRanges: [{ cta: { id: 'shop' } }],
  });
});

it('marks the episodes that open a season, also after one that is left out', () => {
  const inSeason = (number?: number) => ({
    uid: 'e',
    assetType: 'episode',
    relations: { 'episode-season': { number } },
  });
  // The third asset has no uid and is left out. It must not count as the start of season 2, so the
  // next one is marked instead.
  const assets = [inSeason(1), inSeason(1), { ...inSeason(2), uid: null }, ...[2, 2, 1, 0, 0].map(inSeason)];
  const flags = episodesFromJson(assets).map(({ episode }) => episode?.firstEpisodeOfSeason);
  // The seven left have seasons 1, 1, 2, 2, 1, 0, 0. The second 0 is marked too, because a season
  // number of 0 counts as none.
  expect(flags).toEqual([true, false, true, false, true, true, true]);
  expect(episodesFromJson({})).toEqual([]);
});

it('takes no film for a series or a season, and loses no list of seasons over one', () => {
  expect(() => seriesFromJson(film)).toThrow(
    expect.objectContaining({ type: MWErrorType.InvalidParameter, message: 'Invalid subtype for series: movie' }),
  );
  expect(() => seasonFromJson(film)).toThrow('Invalid subtype for season: movie');
  // The film in the list throws and is dropped, while the season after it is kept.
  expect(seasonsFromJson([film, { uid: 's1', assetType: 'season' }])).toMatchObject([{ id: 's1' }]);
  expect(seasonsFromJson(undefined)).toEqual([]);
});
