/*
 * Lays one configuration layer over a tree and checks the layer's values on the way. `mergeLayer`
 * goes through the sections; `conformingMembers` and `conforming` call each other to walk down
 * through records and lists, comparing each value with an example of its type from the defaults or
 * from `EXAMPLES`. Neither input is changed, and untouched sections are shared with the old tree.
 * Since the layer wins over the tree, the order in which layers are applied decides the result.
 */
import { Log } from '../../core/log';
import { isRecord } from '../../core/wire';
import { defaults } from './defaults';
import type { ConfigLayer, ConfigTree } from './sections';

/**
 * Records that may stand beside the sections in a layer. Without this list they would be merged
 * into the tree as if they were sections.
 */
const NOT_SECTIONS = ['Profiles', 'BackOffices'];
/**
 * In an example, stands for each key that isn't named there, for tables whose keys are open.
 */
const ANY_KEY = '*';

/** A value of the right type for each key whose default doesn't show it: absent, an empty list, an open table. */
const EXAMPLES: ConfigLayer = {
  Environment: {
    BOType: '',
    BOURL: '',
    Tenant: '',
    SSOType: '',
    SSOURL: '',
    SSOClientId: '',
    SSOClientPassword: '',
    SSOCustomerIDClaim: '',
    SSOStbSessionServiceURL: '',
    ImageServiceURL: '',
    ImageServiceSecurityKey: '',
    LocationServiceURL: '',
    ExternalCookiesDomain: '',
    EnabledRemoteZVFD: false,
    PagoraURL: '',
    PagoraTenant: '',
    FirstBootAction: { DelayStartupInSeconds: 0 },
  },
  DRM: { WidevineLicenseURL: '', MerchantId: '', FairPlayLicenseURL: '', FairPlayCertificateURL: '' },
  EPG: { DefaultChannelID: '', EPGFilteringClassificationSchema: '' },
  Fingerprint: { Platforms: [''] },
  ForceUpgrade: { platforms: [{ platform: '', minSupportedVersion: '' }] },
  UI: {
    StreamingInactivityTimeouts: [0],
    MainMenuSlug: '',
    EnabledPersonalData: false,
    MobilePromotionalBannerResizeMode: '',
    PicturesSelectionSchema: { [ANY_KEY]: { [ANY_KEY]: [''] } },
  },
  ParentalControl: {
    SupportedPCRatings: [
      { authority: '', ratings: [''], adultOnlyRatings: [''], ratingsMap: [{ rating: '', blockedRatings: [''] }] },
    ],
    PinProtectionLevel: '',
    GeoRestrictions: { enabled: false, localAuthorities: [{ country: '', authority: '', languages: [''] }] },
  },
  ProfileSettings: { ProfilesEnabled: false },
  Playback: {
    ADServerURLs: [''],
    LimitPlaybackQuality: { enabled: false, platformMapping: [{ platform: '', maxResolution: 0 }] },
  },
  EAS: { EasLanguages: [''] },
  PVR: { AvailableGuardTimes: [0] },
  VOD: { EnabledLazyEntitlementCheck: false, EnabledVodFilters: false, EnabledSendingParamsIncludingTvSeries: false },
  Purchases: { AuthorizationMethod: '' },
  Reporting: { DeviceCapabilitiesReportingEnabled: false },
  Advertising: {
    PlaybackAds: {
      ...defaults.Advertising.PlaybackAds,
      GoogleAds: { enabled: false, platformSetting: [{ platform: '', adUnitId: '', adSize: '' }] },
    },
  },
  NotificationService: { NotificationsServerURL: '' },
  VirtualChannels: { DeviceTypesMapping: { [ANY_KEY]: [''] } },
  DemoFeatures: { SelectableBO: [{ code: '', name: '' }] },
};

/**
 * Answers a new tree in which each key of the layer's sections replaces the key beneath it whole. A value of the wrong
 * type is left out, so that a slip in an operator's file can't crash the readers, who check nothing.
 */
export function mergeLayer(tree: ConfigTree, layer: unknown): ConfigTree {
  if (!isRecord(layer)) return tree;
  const sections: Record<string, unknown> = {};
  for (const [name, section] of Object.entries(layer)) {
    if (!isRecord(section) || NOT_SECTIONS.includes(name)) continue;
    // The spread is shallow: a key in `EXAMPLES` hides the default's whole value. That is why the
    // PlaybackAds example has to repeat the default's members before adding GoogleAds.
    const example = { ...sectionOf(defaults, name), ...sectionOf(EXAMPLES, name) };
    sections[name] = { ...sectionOf(tree, name), ...conformingMembers(section, example, name) };
  }
  return { ...tree, ...sections };
}

function sectionOf(layer: ConfigLayer, name: string): object | undefined {
  return layer[name as keyof ConfigLayer];
}

type Members = Readonly<Record<string, unknown>>;

function conformingMembers(members: Members, examples: Members, path: string): Members {
  const kept: Record<string, unknown> = {};
  for (const [key, member] of Object.entries(members)) {
    // The path serves only the warning, for instance "PVR.AvailableGuardTimes".
    const value = conforming(member, examples[key] ?? examples[ANY_KEY], `${path}.${key}`);
    if (value !== undefined) kept[key] = value;
  }
  return kept;
}

function conforming(value: unknown, example: unknown, path: string): unknown {
  // Null counts as not said: at section level the value beneath stays, and no warning is logged.
  if (value == null) return undefined;
  // Without an example there is nothing to compare with, so keys and sections unknown to the
  // defaults pass unchecked.
  if (example === undefined) return value;
  if (Array.isArray(value) && Array.isArray(example)) {
    // The first item of the example stands for all. With [0] as the example, [5, '10', null]
    // becomes [5], with a warning for '10' only. An empty example lets each item pass except null.
    return value.map((item) => conforming(item, example[0], path)).filter((item) => item !== undefined);
  }
  if (isRecord(value) && isRecord(example)) return conformingMembers(value, example, path);
  // The first test is needed because `typeof` says "object" for lists and records alike, so a list
  // in place of a record would otherwise pass.
  if (typeof value !== 'object' && typeof value === typeof example) return value;
  Log.warn('ZVFF', 'Value of the wrong type left out:', path);
  return undefined;
}
