import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../../backoffice/core/boProxy';
import type { Credentials } from '../../../backoffice/core/sso/credentials';
import { mw } from '../../../core/mw';
import { PinProtectionLevel } from '../../../model/account/profile';
import { PurchaseAuthorizationMethod } from '../../../model/commerce/orderTypes';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { PVRRecordingScope, RecordOption } from '../../../model/recordings/recordingTypes';
import { AccountRegistrationType, AuthenticationType, PurchaseFlowType } from '../../../platform/appConfig';
import { deviceInfo } from '../../../platform/deviceInfo';
import { isWeb, platform } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import { platformServices } from '../../../platform/platformServices';
import type { ConfigTree } from '../sections';
import { ReportingSettings } from './ReportingSettings';
import { rememberLast } from './rememberLast';

const authoritiesOf = rememberLast((systems: readonly PCRatingConfiguration[]): readonly string[] =>
  systems.map(({ authority }) => authority),
);

const geoRestrictionsOf = rememberLast(
  ({ GeoRestrictions }: ConfigTree['ParentalControl']) =>
    GeoRestrictions && {
      enabled: GeoRestrictions.enabled ?? false,
      localAuthorities: GeoRestrictions.localAuthorities?.map(({ country = '', authority = '', languages = [] }) => ({
        country,
        authority,
        languages,
      })),
    },
);

const cdnAddressOf = rememberLast((url: string) => {
  const [, protocol = '', path = url] = /^(\w+):\/\/(.*)$/.exec(url) ?? [];
  return { protocol, path };
});

function findOwnEntry<Entry extends { readonly platform?: string }>(entries?: readonly Entry[]): Entry | undefined {
  return entries?.find((entry) => entry.platform === platform);
}

/**
 * The getters that have no key with a built-in default: they ask the device or the back office, combine other
 * settings, or read a key that only an operator's layer brings, and say here what holds without it.
 */
export abstract class DerivedSettings extends ReportingSettings {
  get isLauncher(): boolean {
    return deviceInfo.isLauncher();
  }

  get isDVBCapable(): boolean {
    return deviceInfo.isDVBCapable();
  }

  get firstBootAction() {
    return this.tree.Environment.FirstBootAction;
  }

  get pushNotificationsEnabled(): boolean {
    return platformServices.pushNotifications !== undefined;
  }

  get pictureInPictureEnabled(): boolean {
    return platformServices.pictureInPicture !== undefined;
  }

  /** A page can't set the header. */
  get isOverwriteUserAgentEnabled(): boolean {
    return !isWeb;
  }

  /** It is read before any operator's layer has arrived, so no key could change it. */
  get networkConnectionRefreshDelayInMS(): number {
    return 0;
  }

  get minSupportedVersion(): string | undefined {
    return findOwnEntry(this.tree.ForceUpgrade.platforms)?.minSupportedVersion;
  }

  /** The other schemes refuse to renew a session, which would end it at each return to the application. */
  get isLoginSessionRenewEnabled(): boolean {
    return this.environment.SSOType === 'Brelka';
  }

  get handsFreeAuthenticationEnabled(): boolean {
    return this.authenticationType === AuthenticationType.SerialNumber;
  }

  /** A device that signs in by its serial number would only sign in again. */
  get isLogoutEnabled(): boolean {
    return !this.handsFreeAuthenticationEnabled;
  }

  get isGuestBrowsingEnabled(): boolean {
    const { SSOType } = this.environment;
    return (
      this.tree.GuestBrowsing.GuestBrowsingEnabled &&
      (SSOType === 'Kelvora' || SSOType === 'FeatureDefined') &&
      this.isLogoutEnabled &&
      this.isFeatureBOSupported(BODependantFeatures.GuestBrowsing)
    );
  }

  /** Only "FeatureDefined" follows the authentication type: no other scheme has a code to show. */
  get qrCodeAuthenticationEnabled(): boolean {
    const type = this.authenticationType;
    const isWithQRCode = type === AuthenticationType.CredentialsAndQRCode || type === AuthenticationType.QRCodeOnly;
    return isWithQRCode && this.environment.SSOType === 'FeatureDefined';
  }

  get qrCodeClientId(): string {
    return this.environment.SSOClientId ?? '';
  }

  get qrCodeScope(): string {
    return getPlatformFeatures().AuthenticationAdditionalConfiguration?.scope ?? 'openid profile';
  }

  get ssoStbSessionServiceURL(): string | undefined {
    return this.environment.SSOStbSessionServiceURL;
  }

  /** Empty: the page's own host. */
  get externalCookiesDomain(): string {
    return this.environment.ExternalCookiesDomain ?? '';
  }

  /** No layer may propose any: everybody can read the layers without signing in. */
  get defaultCredentials(): Credentials | undefined {
    return undefined;
  }

  get registrationType(): AccountRegistrationType {
    if (!this.tree.Registration.EnabledAccountRegistration) return AccountRegistrationType.Disabled;
    return getPlatformFeatures().Registration ?? AccountRegistrationType.Full;
  }

  get isPersonalDataEnabled(): boolean {
    return this.tree.UI.EnabledPersonalData ?? true;
  }

  /** Empty: the built-in menu. */
  get mainMenuSlug(): string {
    return this.tree.UI.MainMenuSlug ?? '';
  }

  get mobilePromotionalBannerResizeMode(): string {
    return this.tree.UI.MobilePromotionalBannerResizeMode ?? 'cover';
  }

  get notificationsTriggerStyling(): boolean {
    return this.tree.UI.StylingTriggeringUseCases.includes('notification');
  }

  get profilesEnabled(): boolean {
    return this.tree.ProfileSettings.ProfilesEnabled ?? true;
  }

  get dateFormat(): string {
    return mw.customer.currentProfile?.dateFormat ?? this.defaultDateFormat;
  }

  get timeFormat(): string {
    return mw.customer.currentProfile?.timeFormat ?? this.defaultTimeFormat;
  }

  isDateFormatAvailable(format: string): boolean {
    return this.availableDateFormats.some(({ value }) => value === format);
  }

  isTimeFormatAvailable(format: string): boolean {
    return this.availableTimeFormats.some(({ value }) => value === format);
  }

  /** Without "auto": the selector puts that first, and is offered only when this list has a choice. */
  get audioLanguages(): readonly string[] {
    return this.tree.Languages.AvailableContentLanguages;
  }

  /** Without "off", for the same reason. */
  get subtitlesLanguages(): readonly string[] {
    return this.tree.Languages.AvailableContentLanguages;
  }

  get pinProtectionLevel(): PinProtectionLevel {
    const isAccount = this.tree.ParentalControl.PinProtectionLevel === PinProtectionLevel.Account;
    return isAccount ? PinProtectionLevel.Account : PinProtectionLevel.Profile;
  }

  /** In the order in which they are shown. */
  get supportedPCAuthorities(): readonly string[] {
    return authoritiesOf(this.supportedPCRatings);
  }

  get parentalControlGeoRestrictions() {
    return geoRestrictionsOf(this.tree.ParentalControl);
  }

  get isNPVRPossible(): boolean {
    return this.isNPVREnabled && this.isFeatureBOSupported(BODependantFeatures.PVR);
  }

  get newOrNextEpisodesRecordOption(): RecordOption {
    return this.tree.PVR.EnabledNewEpisodesOption ? RecordOption.New : RecordOption.Next;
  }

  get newOrNextRecordingScope(): PVRRecordingScope {
    return this.tree.PVR.EnabledNewEpisodesOption ? PVRRecordingScope.OnlyNew : PVRRecordingScope.OnlyNext;
  }

  get isRecordingFromStartingSeasonEnabled(): boolean {
    return this.isFeatureBOSupported(BODependantFeatures.SeriesPVRSeedSeasonSelection);
  }

  get isLazyEntitlementCheckEnabled(): boolean {
    return this.tree.VOD.EnabledLazyEntitlementCheck ?? false;
  }

  get areVodFiltersEnabled(): boolean {
    return this.tree.VOD.EnabledVodFilters ?? false;
  }

  get enabledSendingParamsIncludingTvSeries(): boolean {
    return this.tree.VOD.EnabledSendingParamsIncludingTvSeries ?? false;
  }

  get defaultChannelID(): string {
    return this.tree.EPG.DefaultChannelID ?? '';
  }

  get EPGFilteringClassificationSchema(): string {
    return this.tree.EPG.EPGFilteringClassificationSchema ?? '';
  }

  get isAssetBasedTstvEnabled(): boolean {
    return this.TSTVType === 'AssetBased';
  }

  /** What an address must begin with to belong to the delivery network. An empty piece matches every address. */
  get playbackCdnURL(): { readonly protocol: string; readonly path: string } {
    return cdnAddressOf(this.tree.Playback.CDNURL);
  }

  get GRREnabled(): boolean {
    return this.tree.Playback.CDNType === 'GRR';
  }

  get BPKEnabled(): boolean {
    return this.tree.Playback.CDNType === 'BROADPEAK';
  }

  /** The greatest height of the picture in pixels; 0 where the operator sets no limit. */
  get playbackMaxResolution(): number {
    const { enabled, platformMapping } = this.tree.Playback.LimitPlaybackQuality;
    return (enabled && findOwnEntry(platformMapping)?.maxResolution) || 0;
  }

  get isDeviceCapabilitesReportingEnabled(): boolean {
    return this.tree.Reporting.DeviceCapabilitiesReportingEnabled ?? false;
  }

  /** Empty: no banner. */
  get googleAdUnitId(): string {
    return this.googleAdBanner?.adUnitId ?? '';
  }

  get googleAdSize(): string {
    return this.googleAdBanner?.adSize ?? '';
  }

  get purchasesSupported(): boolean {
    return this.vodPurchasesEnabled && this.purchaseFlowType !== PurchaseFlowType.Disabled;
  }

  get isPurchaseAllowed(): boolean {
    return this.purchasesSupported;
  }

  get purchaseAuthorizationMethod(): PurchaseAuthorizationMethod {
    const { MasterPin, PurchasePin } = PurchaseAuthorizationMethod;
    return this.tree.Purchases.AuthorizationMethod === PurchasePin ? PurchasePin : MasterPin;
  }

  get isPurchasePinSupported(): boolean {
    return boProxy.initialized && boProxy.sso.isPurchasePinSupported();
  }

  /** For a back office that knows a telephone number to name. */
  shouldShowHowToSubscribe(): boolean {
    return false;
  }

  private get googleAdBanner() {
    const ads = this.tree.Advertising.PlaybackAds.GoogleAds;
    return ads?.enabled ? findOwnEntry(ads.platformSetting) : undefined;
  }
}
