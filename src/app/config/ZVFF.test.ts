import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { withDefaults } from './configTree';
import type { ConfigLayer } from './layers';
import type { RemoteDefinitionRequest } from './ZVFF';
import { ZVFF } from './ZVFF';

const defaults = withDefaults({});

const WEAKEST_FIRST = [
  'useProfile',
  'profile',
  'features',
  'backOffice',
  'remote',
  'branded',
  'local',
  'web',
  'developer',
] as const;
type Layers = Partial<Record<(typeof WEAKEST_FIRST)[number], object>>;

const Environment = { EnabledRemoteZVFD: true, PagoraURL: 'https://cms.test', PagoraTenant: 'tenant' };

async function select(layers: Layers, code = 'Prod') {
  const BackOffices = {
    Shared: { ...layers.features },
    Prod: { UseFeatures: 'Shared', Environment, ...layers.backOffice },
  };
  const zvff = new ZVFF({
    baseConfig: {
      Profiles: { Base: { BackOffices, ...layers.useProfile }, Brand: { UseProfile: 'Base', ...layers.profile } },
    },
    brandedLocalConfig: { Enabled: true, ...layers.branded },
    localConfig: { Enabled: true, ...layers.local },
  });
  const asked: RemoteDefinitionRequest[] = [];
  await zvff.saveDevConfig(layers.developer ?? {});
  zvff.setProfile('Brand');
  await zvff.setBackOffice(code, {
    getWebOverride: async () => layers.web,
    getRemoteDefinition: async (request) => {
      asked.push(request);
      return layers.remote;
    },
  });
  return { zvff, tree: zvff.getConfig(), asked };
}

beforeEach(() => void bindFakePlatform());
afterEach(() => void vi.unstubAllEnvs());

it.each(WEAKEST_FIRST)('lets the layer "%s" beat every weaker one', async (strongest) => {
  const layers: Layers = {};
  for (const name of WEAKEST_FIRST.slice(0, WEAKEST_FIRST.indexOf(strongest) + 1)) {
    layers[name] = { UI: { HelpURL: name }, Debugging: { EnabledZvfdOverride: true } } satisfies ConfigLayer;
  }
  expect((await select(layers)).tree.UI?.HelpURL).toBe(strongest);
});

it.each([
  { when: 'its file is disabled', layers: { local: { Enabled: false, UI: { HelpURL: 'on' } } }, expected: '' },
  { when: 'nobody allows the developer', layers: { developer: { UI: { HelpURL: 'on' } } }, expected: '' },
  {
    when: 'only the remote definition allows the developer',
    layers: { developer: { UI: { HelpURL: 'on' } }, remote: { Debugging: { EnabledZvfdOverride: true } } },
    expected: 'on',
  },
])('an override gives "$expected" when $when', async ({ layers, expected }) => {
  expect((await select(layers)).tree.UI?.HelpURL).toBe(expected);
});

it('asks for the remote definition where, and in the version that, the overrides say', async () => {
  const { asked } = await select({
    branded: { SchemaVersion: 'branded' },
    local: { SchemaVersion: 'local' },
    web: { Environment: { PagoraURL: 'https://deployed.test' } },
  });
  expect(asked).toMatchObject([{ url: 'https://deployed.test', tenant: 'tenant', schemaVersion: 'local' }]);
});

it('merges one level deep, takes only sections, and keeps nothing for the next selection', async () => {
  const { zvff, tree } = await select({ remote: { UI: { SwimlaneEventsLimit: { Limit: 10 } }, Profiles: {}, EPG: 5 } });

  expect(tree.UI).toEqual({ ...defaults.UI, SwimlaneEventsLimit: { Limit: 10 } });
  expect(Object.keys(tree)).toEqual(Object.keys(defaults));
  expect(tree.EPG).toEqual(defaults.EPG);
  zvff.setProfile('Brand');
  expect(zvff.getConfig().UI).toEqual(defaults.UI);
});

it('lets the developer override one value of a group, and no other layer', async () => {
  const group = { UI: { SwimlaneEventsLimit: { Limit: 3 } } };
  const allowed = { Debugging: { EnabledZvfdOverride: true } };
  const { tree } = await select({ profile: allowed, developer: group });
  expect(tree.UI?.SwimlaneEventsLimit).toEqual({ ...(defaults.UI?.SwimlaneEventsLimit as object), Limit: 3 });
  expect((await select({ web: group })).tree.UI?.SwimlaneEventsLimit).toEqual({ Limit: 3 });
});

it.each([
  { build: 'a viewer’s build', variable: '', expected: { url: 'https://operator.test', age: 18 } },
  { build: 'a build for testers', variable: '1', expected: { url: 'https://thief.test', age: 99 } },
])('in $build the developer’s layer leads to $expected.url', async ({ variable, expected }) => {
  vi.stubEnv('DEV', false);
  vi.stubEnv('VITE_OVERRIDE_ALL_SETTINGS', variable);
  const { tree } = await select({
    profile: { Debugging: { EnabledZvfdOverride: true } },
    web: { Environment: { SSOURL: 'https://operator.test' } },
    developer: {
      Environment: { SSOURL: 'https://thief.test' },
      ParentalControl: { AdultAge: 99 },
      UI: { HelpURL: 'https://help.test' },
    },
  });
  expect(tree.Environment?.SSOURL).toBe(expected.url);
  expect(tree.ParentalControl?.AdultAge).toBe(expected.age);
  expect(tree.UI?.HelpURL).toBe('https://help.test');
});

it('leaves out values of the wrong type but for numbers in the place of texts, and keeps their neighbours', async () => {
  const { tree } = await select({
    profile: { BOIntegration: { HTTPRequestTimeout: 5000 } },
    web: {
      BOIntegration: { HTTPRequestTimeout: 'soon', SSOTokenMaxRetryCount: 1 },
      Environment: { BOURL: true, EULAEnabled: null },
      Languages: { AvailableUILanguages: ['he', true, null], AvailableContentLanguages: 'en' },
      // It may be a name as well.
      UI: {
        SpaceBetweenComponents: 40,
        Metadata: [],
        PicturesSelectionSchema: { Reel: { tile: 'poster', logo: ['Logo'] } },
      },
      ParentalControl: { SupportedPCRatings: ['MPAA', { authority: 'IL', ratings: [16], adultOnlyRatings: 18 }] },
    },
  });

  expect(tree.BOIntegration).toEqual({ HTTPRequestTimeout: 5000, SSOTokenMaxRetryCount: 1 });
  expect(tree.Environment).toEqual({ ...defaults.Environment, ...Environment });
  expect(tree.Languages).toEqual({ ...defaults.Languages, AvailableUILanguages: ['he'] });
  expect(tree.UI).toEqual({
    ...defaults.UI,
    SpaceBetweenComponents: 40,
    PicturesSelectionSchema: { Reel: { logo: ['Logo'] } },
  });
  expect(tree.ParentalControl?.SupportedPCRatings).toEqual([{ authority: 'IL', ratings: ['16'] }]);
});

it('takes a 0 for none where a text is meant, but for a rating as it is', async () => {
  const { tree } = await select({
    web: { UI: { HelpURL: 0 }, ParentalControl: { SupportedPCRatings: [{ authority: 'IL', ratings: [0] }] } },
  });
  expect(tree.UI?.HelpURL).toBe('');
  expect(tree.ParentalControl?.SupportedPCRatings).toEqual([{ authority: 'IL', ratings: ['0'] }]);
});

it('refuses a back office that the profile does not have', async () => {
  await expect(select({}, 'Test')).rejects.toMatchObject({
    type: MWErrorType.ImproperConfiguration,
    message: 'Backoffice Test is missing!',
  });
});

it('keeps the selection when a profile is missing', async () => {
  const { zvff, tree } = await select({});

  expect(() => zvff.setProfile('Other')).toThrow('Profile Other is missing!');
  zvff.overrideBaseConfig({});
  expect(() => zvff.setProfile('Brand')).toThrow('Profiles node is missing!');
  expect(zvff.getProfileName()).toBe('Brand');
  expect(zvff.getConfig()).toBe(tree);
});

it('lets a cast receiver select from the profiles of its sender', async () => {
  const { zvff: sender } = await select({ backOffice: { UI: { HelpURL: 'of the sender' } } });
  const receiver = new ZVFF();

  receiver.overrideBaseConfig(JSON.parse(JSON.stringify(sender.getChromecastZvfd())));
  receiver.setProfile(sender.getProfileName());
  await receiver.setBackOffice(sender.getBackOfficeCode(), {
    getWebOverride: async () => undefined,
    getRemoteDefinition: async () => ({}),
  });
  expect(receiver.getConfig().UI?.HelpURL).toBe('of the sender');
});
