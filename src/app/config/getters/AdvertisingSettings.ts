/*
 * Reads the Advertising section, mostly as it stands; the identifier also depends on the device,
 * and one time is converted to milliseconds.
 */
import { SECOND_MS } from '../../../core/time';
import { isApple } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { ConfigTree } from '../sections';
import { DeviceSettings } from './DeviceSettings';
import { rememberLast } from './rememberLast';

/**
 * Without rememberLast each read of amazonAdIds would build a new object, which looks like a
 * change to whoever compares by identity.
 */
const amazonAdIdsOf = rememberLast((advertising: ConfigTree['Advertising']) => ({
  notExceeding30min: advertising.AmazonVOD30SlotID,
  notExceeding60min: advertising.AmazonVOD60SlotID,
  exceeding60min: advertising.AmazonVODMovieSlotID,
}));

/** Advertising, and the identifiers that it may use. */
export abstract class AdvertisingSettings extends DeviceSettings {
  /** Apple's devices give the identifier only to a build that asks the viewer's permission. */
  get ifaEnabled(): boolean {
    // A build that doesn't mention the feature counts as one that doesn't ask.
    const isAllowed = !isApple || getPlatformFeatures().EnabledAppTrackingTransparency === true;
    return this.tree.Advertising.EnabledIFA && isAllowed;
  }

  get syntheticIFAEnabled() {
    return this.tree.Advertising.EnabledSyntheticIFA;
  }

  get advertisingPassingPersonalIdsEnabled() {
    return this.tree.Advertising.EnabledPassingPersonalIdentifiers;
  }

  get amazonFireTVAdsEnabled() {
    return this.tree.Advertising.EnabledAmazonFireTVAds;
  }

  get amazonAdIds() {
    return amazonAdIdsOf(this.tree.Advertising);
  }

  get sessionIdTimeoutInMilliSeconds() {
    // The key is in seconds: 30 is answered as 30000.
    return this.tree.Advertising.SessionIdTimeout * SECOND_MS;
  }

  /**
   * A layer can't bring 0 or less: mergeLayer leaves such a value out, and the one beneath stays.
   */
  get vmapRefreshDelta() {
    return this.tree.Advertising.VMAPRefreshDelta;
  }
}
