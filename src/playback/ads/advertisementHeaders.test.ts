/*
 * Checks the record inside the advertisement header: what it says of a title or a channel, which
 * source wins when two name the same field, and which identifiers go out under each tracking
 * setting. Each test binds fakes with setUp() and reads the header back through send(), so the
 * assertions see the record as it is after encoding. Services that fail or never answer are played
 * by promises that reject or stay pending.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { CustomerIdentity } from '../../backoffice/core/sso/CustomerIdentity';
import type { SSOAdapter } from '../../backoffice/core/sso/SSOAdapter';
import { decodeBase64 } from '../../core/base64';
import { ChannelObject } from '../../model/media/ChannelObject';
import { ContentObject } from '../../model/media/ContentObject';
import { EventObject } from '../../model/media/EventObject';
import { Genre } from '../../model/media/metadata';
import { TitleObject } from '../../model/media/TitleObject';
import { DeviceManager } from '../../platform/DeviceManager';
import { deviceInfo } from '../../platform/deviceInfo';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { scriptedSystem } from '../../platform/fake/scriptedSystem';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { episodeOf } from '../../testing/mediaRecords';
import { getAdvertisementHeaders } from './advertisementHeaders';

const refuse = () => Promise.reject(new Error('Down'));

/**
 * Members given by a test replace the defaults whole, so a configuration passed in is not merged
 * with the empty one. The ad service fails unless a test brings its own.
 */
function setUp(members: Parameters<typeof bindFakeMiddleware>[0] = {}) {
  bindFakePlatform();
  // The guest has a current profile all the same, so a missing profile_id cannot be put down to an
  // empty profile.
  const customer = { isAnonymous: true, currentProfile: { id: 'noa' } as never };
  bindFakeMiddleware({ configuration: {}, customer, adService: { getAdHeaders: refuse }, ...members });
}

async function send(...request: Parameters<typeof getAdvertisementHeaders>): Promise<Record<string, unknown>> {
  const headers = await getAdvertisementHeaders(...request);
  return JSON.parse(decodeBase64(headers['X-Client-Params'] ?? ''));
}

it('describes a title, and lets the ad service and then the kind of playback overwrite what was said', async () => {
  setUp({
    configuration: { advertisingPassingPersonalIdsEnabled: true },
    adService: { getAdHeaders: async () => ({ content_id: 'theirs', cw: 'theirs' }) },
  });
  // The Hebrew name also shows that letters outside Latin-1 survive the encoding and decoding.
  const media = Object.assign(episodeOf(), { name: 'נמל', contentProvider: 'Studio' });
  media.metadata.genres = [new Genre('1', 'Drama'), new Genre('2', 'Crime')];
  const playable = Object.assign(new ContentObject('content'), { externalIds: { ingestId: '7' } });
  // Both the service and the last argument name cw, and the 12 given last wins. The service also
  // replaces the content_id taken from the media.
  const record = await send({ media, playable, session: { id: 's' } }, { contentLocation: 'Top Row' }, { cw: 12 });
  expect(record).toMatchObject({
    asset_external_ids: { ingestId: '7' },
    content_location: 'top-row_shows',
    playback_session_id: 's',
    profile_id: 'noa',
    provider_name: 'Studio',
    content_genre: 'Drama, Crime',
    content_title: 'נמל',
    content_livestream: 0,
    content_id: 'theirs',
    cw: 12,
  });
});

it.each([
  { adService: 'fails', getAdHeaders: refuse },
  { adService: 'hangs', getAdHeaders: () => new Promise<never>(() => {}) },
])('names nobody for a guest, and does without an ad service that $adService', async ({ getAdHeaders }) => {
  setUp({ adService: { getAdHeaders } });
  const playback = { media: new TitleObject('film'), playable: new ContentObject('content') };
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // Not awaited yet: with the service that hangs, the promise settles only after the fake clock
  // has moved past the patience.
  const sending = send(playback, { contentLocation: 'promotionalBanner' });
  await vi.runAllTimersAsync();
  const record = await sending;
  expect(record).toMatchObject({ signed_in: false, device_id: '', content_location: 'promotionalbanner_movies' });
  for (const key of ['customer_id', 'profile_id', 'asset_external_ids']) expect(record).not.toHaveProperty(key);
});

// Whether the guide fails or stays silent, the channel's name must still arrive and only the title
// be missing. The silent case waits out the patience on the real clock.
it.each([
  { guide: 'answers', getCurrentEvent: async () => new EventObject('e', 'News', new TitleObject()), title: 'News' },
  { guide: 'fails', getCurrentEvent: refuse, title: undefined },
  { guide: 'hangs', getCurrentEvent: () => new Promise<never>(() => {}), title: undefined },
])('describes a channel when the guide $guide', async ({ getCurrentEvent, title }) => {
  setUp({ catalog: { getCurrentEvent } });
  const channel = new ChannelObject('one', 'One', '', 1);
  const record = await send({ media: channel, playable: channel }, {});
  expect([record.channel_name, record.content_title, record.content_livestream]).toEqual(['One', title, 1]);
});

const IDS = { customer_id: 'them', device_id: 'tv', profile_id: 'noa' };

// Covers the four combinations of the two switches. Limited tracking removes the personal ids
// whether or not the advertising identifier is enabled, and ifaEnabled alone decides whether the
// limit itself is reported.
it.each([
  {
    isLimited: false,
    ifaEnabled: true,
    sent: { ...IDS, 'X-Limit-Ad-Tracking': false, 'X-Ifa': 'id', 'X-Ifa-Type': 'adid' },
  },
  { isLimited: true, ifaEnabled: true, sent: { 'X-Limit-Ad-Tracking': true } },
  { isLimited: false, ifaEnabled: false, sent: IDS },
  { isLimited: true, ifaEnabled: false, sent: {} },
])('with tracking limited $isLimited tells who watches by $sent', async ({ isLimited, ifaEnabled, sent }) => {
  setUp({ configuration: { ifaEnabled, advertisingPassingPersonalIdsEnabled: true } });
  const system = scriptedSystem({
    getIFAParameters: async () => ({ limitAdTracking: isLimited, ifa: 'id', ifaType: 'adid' }),
    isAdTrackingLimited: async () => isLimited,
  });
  // Binds the platform a second time, now with a system that answers the questions about tracking.
  bindFakePlatform({ system });
  DeviceManager.getInstance().setId('tv');
  // The device manager is a shared instance, so the id set here has to be given up after the test.
  onTestFinished(() => DeviceManager.getInstance().unintialize());
  vi.spyOn(boProxy, 'sso', 'get').mockReturnValue({ getIdentity: () => new CustomerIdentity('them') } as SSOAdapter);
  // The switch is needed in two places: the headers read it from the bound configuration, and
  // deviceInfo is handed its own.
  await deviceInfo.applyConfiguration({ ifaEnabled, syntheticIFAEnabled: true });
  const record = await send({}, {});
  // Picks out every field that could tell who watches, so that the exact comparison also fails on
  // one too many.
  const identifying = Object.entries(record).filter(([name]) => /^X-|^(customer|device|profile)_id$/.test(name));
  expect(Object.fromEntries(identifying)).toEqual(sent);
});
