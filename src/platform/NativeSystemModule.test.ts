import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { MWErrorType } from '../core/errorTypes';
import { onDevice } from '../testing/onDevice';
import { BuildPlatform } from './buildPlatform';
import { scriptedSystem } from './fake/scriptedSystem';

async function bridgeOn(platform: BuildPlatform) {
  const opened: string[] = [];
  const note = (way: string) => async (link: string) => void opened.push(`${way} ${link}`);
  const system = scriptedSystem({
    openUrl: note('url'),
    openNativeApplicationLink: note('application'),
    openExternalLink: note('external'),
    canOpenNativeApplicationLink: async () => true,
  });
  await onDevice(platform, { system });
  return { opened, bridge: (await import('./NativeSystemModule')).NativeSystemModule };
}

describe('links', () => {
  it.each([
    [BuildPlatform.AndroidTV, 'application films://title/1'],
    [BuildPlatform.Android, 'url films://title/1'],
  ])('on %s go this way: %s', async (platform, expected) => {
    const { bridge, opened } = await bridgeOn(platform);
    await bridge.openNativeApplicationLink('films://title/1');
    expect(opened).toEqual([expected]);
  });

  it('that could run code or read the device reach no system', async () => {
    const { bridge, opened } = await bridgeOn(BuildPlatform.AndroidTV);
    for (const link of [
      'JavaScript:x()',
      ' javascript:x()',
      'java\tscript:x()',
      'data:,x',
      'file:///x',
      '//host',
      '',
    ]) {
      const refusal = { type: MWErrorType.InvalidParameter };
      await expect(bridge.openNativeApplicationLink(link)).rejects.toMatchObject(refusal);
      await expect(bridge.openExternalLink(link)).rejects.toMatchObject(refusal);
      expect(await bridge.canOpenNativeApplicationLink(link)).toBe(false);
    }
    expect(opened).toEqual([]);
  });

  it.each([
    [BuildPlatform.AndroidTV, undefined, 'market://search?q=&c=apps'],
    [BuildPlatform.AndroidTV, 'a&c=b', 'market://search?q=a%26c%3Db&c=apps'],
    [BuildPlatform.Android, undefined, 'https://play.google.com/'],
    [BuildPlatform.Android, 'my tv', 'https://play.google.com/store/search?q=my%20tv&c=apps'],
  ])('to the store of %s search for %s', async (platform, text, link) => {
    const { bridge, opened } = await bridgeOn(platform);
    await bridge.openNativeStoreLink(text);
    expect(opened).toEqual([`url ${link}`]);
  });
});

describe('links in a browser', () => {
  async function browserOn(platform: BuildPlatform, tab: { opener: unknown } | null) {
    await onDevice(platform);
    vi.stubGlobal('window', { open: () => tab });
    onTestFinished(() => void vi.unstubAllGlobals());
    return (await import('./browser/browserSystem')).createBrowserSystem();
  }

  it('open a tab that has no hold on the application', async () => {
    const tab = { opener: 'the application' };
    await (await browserOn(BuildPlatform.Web, tab)).openUrl('https://help.example');
    expect(tab.opener).toBeNull();
  });

  it.each([
    { why: 'the tab is blocked', tab: null, type: MWErrorType.UnknownError },
    { why: 'the scheme is unknown', link: 'films://title/1' },
    { why: 'a television has no tabs', platform: BuildPlatform.Tizen },
  ])('fail when $why', async ({ platform = BuildPlatform.Web, tab = { opener: null }, link, type }) => {
    const opening = (await browserOn(platform, tab)).openUrl(link ?? 'https://help.example');
    await expect(opening).rejects.toMatchObject({ type: type ?? MWErrorType.NotSupported });
  });
});
