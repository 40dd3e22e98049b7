import { expect, it } from 'vitest';
import { middlewareAtOperator } from '../../operator/testing/middlewareAtOperator';
import type { BackOfficeOperations } from '../backoffice/core/BackOfficeAdapter';
import { boProxy } from '../backoffice/core/boProxy';
import { AppRoutes } from '../core/AppRoutes';
import { mw } from '../core/mw';
import { ConsentType } from '../model/account/customer';
import { PurchaseAuthorizationMethod } from '../model/commerce/orderTypes';
import type { SettingsEntry } from '../screens/settings/settingsMenu';
import { createSettingsMenu } from '../screens/settings/settingsMenu';
import { registerScreens } from '../ui/frame/screenTable';
import { zorvanLazy } from '../ui/kit/zorvanLazy';
import type { Configuration } from './config/Configuration';
import { zvffConfig } from './config/ZVFF';

type Operation = keyof BackOfficeOperations;

const EVERYTHING = {
  UI: { PasswordResetEnabled: true, EnabledPersonalData: true, HelpURL: 'https://help.example' },
  Purchases: {
    VodPurchasesEnabled: true,
    SubscriptionPurchasesEnabled: true,
    VoucherRedemptionEnabled: true,
    AuthorizationMethod: 'PurchasePin',
  },
  Subscriptions: { EnabledSubscriptions: true, EnabledCheckSubscriptionState: true },
  Playback: { EnabledChannelLocationsForAllApps: true },
  ParentalControl: { UnblockAllItemsEnabled: true },
  Registration: { EnabledAccountRegistration: true },
  Download: { DownloadEnabled: true },
};

/** What the screen behind an entry asks of the back office. */
const ENTRIES: Readonly<Partial<Record<SettingsEntry['route'], readonly Operation[]>>> = {
  [AppRoutes.SettingsBlockedContent]: ['verifyProfilePin'],
  [AppRoutes.SettingsName]: ['setNameForProfile', 'setAvatar', 'getAvatars'],
  [AppRoutes.SettingsLanguage]: ['setDataForProfile'],
  [AppRoutes.SettingsTimeAndDate]: ['setDataForProfile'],
  [AppRoutes.SettingsParentalControl]: ['setDataForProfile', 'verifyProfilePin'],
  [AppRoutes.SettingsPin]: ['setPinForProfile', 'verifyProfilePin'],
  [AppRoutes.SettingsDeleteProfile]: ['deleteProfile'],
  [AppRoutes.SettingsPersonalData]: ['getAccount', 'updateAccount', 'requestAccountDelete', 'deleteAccount'],
  [AppRoutes.SettingsCustomer]: ['getCustomer'],
  [AppRoutes.SettingsOrders]: ['getOrderList'],
  [AppRoutes.SettingsSubscriptions]: ['getUserSubscriptionsWithPaymentInfo', 'revokeSubscription'],
  [AppRoutes.SettingsRegisteredDevices]: ['getDevices', 'unregisterDevices'],
  [AppRoutes.SettingsConsentsMandatory]: ['getConsentList'],
  [AppRoutes.SettingsConsentsOptional]: ['getConsentList', 'getConsentInfoList', 'setConsent'],
  [AppRoutes.SettingsAppVersion]: [],
  [AppRoutes.SettingsAds]: [],
  [AppRoutes.SettingsHelp]: [],
  [AppRoutes.SettingsFeedback]: [],
  [AppRoutes.SettingsInactivityTimeout]: [],
};

/** What screens offer where a setting says so. */
const ACTIONS: Readonly<Partial<Record<keyof Configuration, readonly Operation[]>>> = {
  areConsentsKept: ['getConsentInfoList', 'setConsent'],
  arePackagesOnBill: ['getProducts', 'unsubscribe'],
  channelLocationsForAllAppsEnabled: ['getChannelUrls'],
  enabledContinueWatchingManagement: ['removeAssetFromContinueWatching'],
  enabledWatchlist: ['addMediaToWatchList', 'removeMediaFromWatchList'],
  favoriteChannelsSupported: ['addFavoriteChannel', 'removeFavoriteChannel'],
  isCheckSubscriptionStateEnabled: ['getUserSubscriptions'],
  isDownloadEnabled: ['startDownload', 'approveDownload', 'deleteDownloads'],
  isNPVRPossible: ['scheduleRecording', 'updateRecording', 'cancelRecordings', 'deleteRecordings'],
  passwordResetEnabled: ['resetPassword', 'setPassword'],
  profileDeletionSupported: ['deleteProfile'],
  profilesEnabled: ['createProfile'],
  recommendationsSupported: ['getRecommendations'],
  subscriptionsEnabled: ['startSubscription', 'revokeSubscription'],
  vodPurchasesEnabled: ['getPaymentMethods', 'purchase'],
  voucherRedemptionEnabled: ['getVoucher', 'purchase'],
};

const { PurchasePin, MasterPin } = PurchaseAuthorizationMethod;

/** An adapter has what its `operations/` offer. What they leave out is no member of it, and refused when it is called. */
const isPossible = (operation: Operation) => operation in boProxy.bo;

it.each(['Vrx8', 'Vrx7', 'Pellagon'] as const)(
  'offers what %s can do, and nothing else, whatever the operator switches on',
  async (backOffice) => {
    await middlewareAtOperator({ backOffice });
    const screen = zorvanLazy(async () => () => null);
    registerScreens(Object.fromEntries(Object.values(AppRoutes).map((route) => [route, screen])));
    zvffConfig.applyConfig(EVERYTHING);
    const { configuration } = mw;

    const { profile, account } = createSettingsMenu({
      configuration,
      uiLanguages: configuration.uiLanguages,
      isCustomer: true,
      profile: { isMain: false, isPCEnabled: true },
      hasParentalControl: true,
      consents: Object.values(ConsentType),
      hasFeedback: true,
      hasStoredCards: false,
    });
    const refused = [...profile, ...account].filter(({ route }) => !ENTRIES[route]?.every(isPossible));
    expect(refused).toEqual([]);

    const actions = Object.entries(ACTIONS) as [keyof Configuration, readonly Operation[]][];
    expect(actions.filter(([fact]) => configuration[fact])).toEqual(
      actions.filter(([, operations]) => operations.every(isPossible)),
    );
    // The two others leave a PIN for purchases to the sign-in, and this one has none.
    expect(configuration.purchaseAuthorizationMethod).toBe(backOffice === 'Vrx8' ? PurchasePin : MasterPin);
  },
);
