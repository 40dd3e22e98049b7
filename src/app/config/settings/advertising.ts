/*
 * Defines the advertising settings and derives from them the identifiers, slots and banner that a
 * player or page can use. Raw values come from the configuration tree by path; the functions
 * combine them with platform flags or reshape them.
 */
import { SECOND_MS } from '../../../core/time';
import { isApple } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Configuration } from '../Configuration';
import { findOwnEntry } from './findOwnEntry';
import { rememberLast } from './rememberLast';

/** Advertising, and the identifiers that it may use. */
export const advertising = {
  ifaSwitchedOn: ['Advertising.EnabledIFA', 'flag', false],
  /** Apple's devices give the identifier only to a build that asks the viewer's permission. */
  ifaEnabled: (settings: Configuration) =>
    settings.ifaSwitchedOn && (!isApple || getPlatformFeatures().EnabledAppTrackingTransparency === true),
  syntheticIFAEnabled: ['Advertising.EnabledSyntheticIFA', 'flag', true],
  advertisingPassingPersonalIdsEnabled: ['Advertising.EnabledPassingPersonalIdentifiers', 'flag', false],
  sessionIdTimeout: ['Advertising.SessionIdTimeout', 'seconds', 60],
  // The configured value is in seconds, so the fallback of 60 gives 60,000.
  sessionIdTimeoutInMilliSeconds: (settings: Configuration) => settings.sessionIdTimeout * SECOND_MS,
  vmapRefreshDelta: ['Advertising.VMAPRefreshDelta', 'seconds', 60],

  amazonFireTVAdsEnabled: ['Advertising.EnabledAmazonFireTVAds', 'flag', false],
  amazonAdSlots: ['Advertising', 'section', { AmazonVOD30SlotID: '', AmazonVOD60SlotID: '', AmazonVODMovieSlotID: '' }],
  // Goes through amazonAdIdsOf, which renames the slots by the length of film they serve.
  amazonAdIds: (settings: Configuration) => amazonAdIdsOf(settings.amazonAdSlots),

  playbackAds: [
    'Advertising.PlaybackAds',
    'record',
    {
      SourceDistributions: { NativeAdURL: '', BrowserAdURL: '' },
      GoogleAds: { enabled: false, platformSetting: [] },
    },
    { GoogleAds: { enabled: false, platformSetting: [{ platform: '', adUnitId: '', adSize: '' }] } },
  ],
  /** Empty: no banner. */
  googleAdUnitId: (settings: Configuration) => findGoogleAdBanner(settings)?.adUnitId ?? '',
  // Empty under the same conditions as the unit id, and also when the matching entry has no size.
  googleAdSize: (settings: Configuration) => findGoogleAdBanner(settings)?.adSize ?? '',
} as const;

/**
 * Declared after the object that uses it, which works because amazonAdIds reads it only when
 * called, after the module has loaded.
 */
const amazonAdIdsOf = rememberLast((slots: Configuration['amazonAdSlots']) => ({
  notExceeding30min: slots.AmazonVOD30SlotID,
  notExceeding60min: slots.AmazonVOD60SlotID,
  exceeding60min: slots.AmazonVODMovieSlotID,
}));

/**
 * Gives undefined when the group is missing, is switched off or has no matching entry. Both banner
 * settings turn that into an empty text.
 */
function findGoogleAdBanner(settings: Configuration) {
  const ads = settings.playbackAds.GoogleAds;
  return ads?.enabled ? findOwnEntry(ads.platformSetting) : undefined;
}
