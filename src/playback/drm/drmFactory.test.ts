import { describe, expect, it, vi } from 'vitest';
import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { PlaybackSession } from '../../backoffice/core/playback/PlaybackSession';
import { decodeBase64 } from '../../core/base64';
import { createUnsignedJWT } from '../../core/jwt';
import { ContentManager, MediaType, TitleType } from '../../model/media/mediaTypes';
import { BuildPlatform } from '../../platform/buildPlatform';
import { ScriptedHttp } from '../../platform/fake/ScriptedHttp';
import { failure } from '../../testing/failure';
import { onDevice } from '../../testing/onDevice';
import type { DRMSessionRequest } from './DRMSessionManager';

const SSO_TOKEN = 'of.sign.in';
const BACK_OFFICE_TOKEN = 'of.back.office';
const { Norvik, Toolbox } = ContentManager;

const mediaOf = (type: MediaType, fields = {}) => ({ id: 'a&b', getType: () => type, ...fields }) as never;

async function setUp(DRMProxyType: string, { licencesByTicket = false, platform = BuildPlatform.AndroidTV } = {}) {
  const http = new ScriptedHttp().on('', () => new Response('certificate'));
  const { bindFakeMiddleware, captureLog } = await onDevice(platform, { http });
  const { bindFakeAdapters } = await import('../../testing/fakeAdapters');
  const { DeviceManager } = await import('../../platform/DeviceManager');
  const { ContentObject } = await import('../../model/media/ContentObject');
  const { drmFactory } = await import('./drmFactory');
  const urls = { WidevineLicenseURL: 'wv', FairPlayLicenseURL: 'fp', FairPlayCertificateURL: 'certificates' };
  const configuration = {
    httpRequestTimeout: 1000,
    drm: { DRMProxyType, MerchantId: 'shop', ...urls },
    norvik: { FairplayAppCertificateURL: 'hub' },
    licencesByTicket,
  };
  bindFakeMiddleware({ configuration, customer: { id: 'customer' } });
  const getToken = vi.fn(async () => SSO_TOKEN);
  bindFakeAdapters({ getToken: async () => BACK_OFFICE_TOKEN }, { getToken });
  DeviceManager.getInstance().setId('box');

  async function open(media: DRMSessionRequest['media'], fields: Partial<PlaybackAsset> = {}, playbackId = 'play') {
    const asset = { url: 'stream', ...fields };
    const playable = Object.assign(new ContentObject('content'), { externalIds: { playbackId } });
    const manager = await drmFactory.createDRMSessionManager(asset);
    await manager?.initialize(asset);
    return manager?.createSession({ media, playable, session: new PlaybackSession('session', [asset]) });
  }

  await drmFactory.initialize();
  return { drmFactory, open, http, getToken, captureLog };
}

const channel = mediaOf(MediaType.Channel);
const title = mediaOf(MediaType.Title);
const ticketed = { ticket: 't+1', streamId: 's' };
const catchUp = (id: string) =>
  mediaOf(MediaType.Title, {
    type: TitleType.EPG,
    events: [{ channelId: 'one' }, { channelId: 'two', tstvContents: [{ id }] }],
  });

it.each([
  { kind: 'Kelvora', media: channel, query: '?streamId=a%26b' },
  { kind: 'Kelvora', media: title, query: '?streamId=play' },
  { kind: 'Kelvora', licencesByTicket: true, media: title, query: '?streamId=s&drmTicket=t%2B1' },
  { kind: 'Brelka', media: mediaOf(MediaType.Recording, { channelId: 'one' }), query: '?specConform=true&assetId=one' },
  { kind: 'Brelka', media: catchUp('content'), query: '?specConform=true&assetId=two' },
  { kind: 'Brelka', media: catchUp('other'), query: '?specConform=true&assetId=play' },
  { kind: 'Pellagon', media: mediaOf(MediaType.Audio), query: '?keyID=key&tokenID=t%2B1' },
])('asks the licence service of $kind with $query', async ({ kind, licencesByTicket, media, query }) => {
  const { open, http } = await setUp(kind, { licencesByTicket });
  const record = await open(media, { ...ticketed, drmAsset: { customParameters: { encKeyId: 'key' } } });
  expect(record?.drmProperties).toEqual({ widevineLicenseUrl: `wv${query}`, fairplayLicenseUrl: `fp${query}` });
  expect(http.requests).toEqual([]);
});

it.each([
  { type: MediaType.Audio, asset: {}, error: 'DRMNotRequired' },
  { type: MediaType.Preview, asset: {}, error: 'DRMNotRequired' },
  { type: MediaType.Title, asset: {}, error: 'PlaybackMetadataCorrupted' },
  { type: MediaType.Reel, asset: {}, error: 'NotSupported' },
  { licencesByTicket: true, type: MediaType.Reel, asset: {}, error: 'DRMNotRequired' },
  { licencesByTicket: true, type: MediaType.Title, asset: { ticket: 't' }, error: 'NotSupported' },
  { licencesByTicket: true, type: MediaType.Series, asset: ticketed, error: 'NotSupported' },
] as const)('refuses $type with $error', async ({ licencesByTicket, type, asset, error }) => {
  const { open } = await setUp('Kelvora', { licencesByTicket });
  await expect(open(mediaOf(type), asset, '')).rejects.toMatchObject(failure(error));
});

it('tells who asks, lets a partner overwrite that, does without a token, and logs none', async () => {
  const { open, getToken, captureLog } = await setUp('Kelvora');
  const log = captureLog();
  const { drmHeaders = {} } = (await open(channel)) ?? {};
  const sessionId = createUnsignedJWT({ session: 'session', cpeId: 'box' });
  expect(decodeBase64(drmHeaders['Client-Attributes'] ?? '')).toBe(`{"userId":"customer","sessionId":"${sessionId}"}`);
  expect(drmHeaders['X-S-Session']).toBe(SSO_TOKEN);

  const partner = await open(channel, { drmAsset: { headers: { 'X-S-Session': 'theirs' } } });
  expect(partner?.drmHeaders?.['X-S-Session']).toBe('theirs');
  getToken.mockResolvedValueOnce('opaque').mockRejectedValueOnce(new Error('Down'));
  for (const record of [await open(channel), await open(channel)]) {
    expect(Object.keys(record?.drmHeaders ?? {})).toEqual(['Client-Attributes']);
  }
  expect(log()).not.toMatch(/of\.sign\.in|opaque|theirs/);
});

it('gives the other licence services their own headers alone', async () => {
  const brelka = (await (await setUp('Brelka')).open(channel))?.drmHeaders ?? {};
  expect(Object.keys(brelka)).toEqual(['x-dt-custom-data']);
  expect(decodeBase64(brelka['x-dt-custom-data'] ?? '')).toMatch(
    /^{"userId":"customer","sessionId":".+","merchant":"shop"}$/,
  );
  expect((await (await setUp('Pellagon')).open(channel))?.drmHeaders).toEqual({ 'x-pellagon-drm-token': '' });
});

it("serves a partner's asset by its own description, also where the operator has no licence service", async () => {
  const { open } = await setUp('None');
  const drmAsset = { url: 'theirs', headers: { A: 'b' }, customParameters: { assetId: '7' } };
  const urls = { widevineLicenseUrl: 'theirs', fairplayLicenseUrl: 'theirs' };
  expect(await open(title, { drmAsset })).toBeUndefined();
  expect(await open(title, { drmAsset, managedBy: Norvik })).toEqual({
    drmProperties: { ...urls, managedBy: Norvik },
    drmCustomParameters: { assetId: '7' },
  });
  expect(await open(title, { drmAsset, managedBy: Toolbox })).toEqual({
    drmHeaders: { A: 'b' },
    drmProperties: { ...urls, managedBy: Toolbox, fairplayContentId: '7' },
    drmCustomParameters: { assetId: '7' },
  });
});

describe('on a device with FairPlay', () => {
  const onApple = { platform: BuildPlatform.TVOS };

  it('does not make the start wait for the certificate, and has the manager at hand meanwhile', async () => {
    const { drmFactory, http } = await setUp('Kelvora', onApple);
    http.on('certificates/shop', () => new Promise<never>(() => {}));
    await drmFactory.initialize();
    await vi.waitFor(() => expect(http.requests).not.toEqual([]));
    expect(await drmFactory.createDRMSessionManager()).toBeDefined();
  });

  it("shows the back office's token to the operator only", async () => {
    const { open, http } = await setUp('Kelvora', onApple);
    expect((await open(channel))?.drmProperties?.fairplayCertificate).toBe(btoa('certificate'));
    await open(channel, { drmAsset: { customParameters: { customCertificateUrl: 'partner' } } });
    expect(http.requestsTo('certificates/shop')[0]?.headers).toEqual({ 'X-S-Session': BACK_OFFICE_TOKEN });
    expect(http.requestsTo('partner').map(({ headers }) => headers)).toEqual([{}]);
  });

  it.each([
    { managedBy: Norvik, url: 'hub' },
    { managedBy: Toolbox, url: 'authority' },
  ])(
    'asks $managedBy again after a failure and after a change of profile, and else not',
    async ({ managedBy, url }) => {
      const { drmFactory, open, http } = await setUp('None', onApple);
      http.on(url, new Response('', { status: 503 }), () => new Response('c'));
      const asset = { managedBy, drmAsset: { customParameters: { certificateAuthorityUrl: 'authority' } } };
      const play = async () => [(await open(title, asset))?.drmProperties?.fairplayCertificate, http.requests.length];
      expect(await play()).toEqual([undefined, 1]);
      expect(await play()).toEqual([btoa('c'), 2]);
      expect(await play()).toEqual([btoa('c'), 2]);
      await drmFactory.initialize();
      expect(await play()).toEqual([btoa('c'), 3]);
    },
  );
});
