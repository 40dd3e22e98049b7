import { createHash } from 'node:crypto';
import { describe, expect, it, vi } from 'vitest';
import { BuildPlatform } from '../../platform/buildPlatform';
import { onDevice } from '../../testing/onDevice';
import { CustomerIdentity } from './sso/CustomerIdentity';
import type { SSOAdapter } from './sso/SSOAdapter';

const sha1 = (text: string) => createHash('sha1').update(text).digest('hex');

async function loadOn(platform: BuildPlatform) {
  await onDevice(platform);
  await (await import('../../platform/deviceInfo')).populateDeviceInfo();
  return import('./deviceIdentifiers');
}

describe('device identifiers', () => {
  it.each([
    [BuildPlatform.AmazonFireTV, '100'],
    [BuildPlatform.Tizen, '110'],
    [BuildPlatform.WebOS, '120'],
    [BuildPlatform.Android, '200'],
    [BuildPlatform.TVOS, '300'],
    [BuildPlatform.Web, '400'],
  ])('begin on %s with the code %s, and leave out what is empty', async (platform, code) => {
    const { generateSHA1DeviceId } = await loadOn(platform);
    expect(generateSHA1DeviceId('')).toBe(sha1(`${code}_Test manufacturer_Test model`));
  });

  it('depend on the account that is signed in', async () => {
    const { generateSHA1DeviceId } = await loadOn(BuildPlatform.Web);
    const { boProxy } = await import('./boProxy');
    vi.spyOn(boProxy, 'sso', 'get').mockReturnValue({ getIdentity: () => new CustomerIdentity('c1') } as SSOAdapter);
    expect(generateSHA1DeviceId('box')).toBe(sha1('400_Test manufacturer_Test model_c1_box'));
  });

  it('give each session a UUID of its own', async () => {
    const { generateSessionId } = await loadOn(BuildPlatform.Web);
    expect(generateSessionId()).toMatch(/^[\da-f]{8}-[\da-f]{4}-5[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
    expect(generateSessionId()).not.toBe(generateSessionId());
  });
});
