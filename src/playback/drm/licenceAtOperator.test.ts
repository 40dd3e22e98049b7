import { expect, it, vi } from 'vitest';
import { playbackAtOperator } from '../../../operator/testing/playbackAtOperator';
import type { DrmRecord } from '../../platform/nativePlayer';
import { drmFactory } from './drmFactory';

/** Asks as a player does: for the key that the manifest names. */
async function askLicence(streamUrl: string, { drmHeaders, drmProperties }: DrmRecord = {}): Promise<number> {
  const manifest = await (await fetch(streamUrl)).text();
  const keyId = /default_KID="([^"]+)/.exec(manifest)?.[1]?.replace(/-/g, '') ?? '';
  const body = JSON.stringify({ kids: [Buffer.from(keyId, 'hex').toString('base64url')] });
  return (await fetch(drmProperties?.widevineLicenseUrl ?? '', { method: 'POST', headers: drmHeaders, body })).status;
}

it.each(['film-protected', 'channel-24'])(
  'gets a licence for %s, again after a renewal, and logs no secret',
  async (id) => {
    const { request, log } = await playbackAtOperator(id);
    const asset = request.session.getCurrentAsset();
    await drmFactory.initialize();
    const manager = await drmFactory.createDRMSessionManager(asset);
    await manager?.initialize(asset);
    const record = await manager?.createSession(request);
    expect(await askLicence(asset.url, record)).toBe(200);
    expect(await askLicence(asset.url, { ...record, drmHeaders: {} })).toBe(400);

    const firstTicket = asset.ticket;
    asset.ticket = 'expired';
    const refresh = vi.spyOn(request.session, 'refresh');
    expect(await askLicence(asset.url, await manager?.renewSession(request))).toBe(200);
    expect(refresh).toHaveBeenCalledOnce();
    for (const secret of [firstTicket, asset.ticket, ...Object.values(record?.drmHeaders ?? {})]) {
      expect(log()).not.toContain(secret);
    }
  },
);
