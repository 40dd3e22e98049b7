import type { Configuration } from '../../app/config/Configuration';
import { AppRoutes } from '../../core/AppRoutes';
import type { TextKey } from '../../i18n/textKeys';
import { ConsentType } from '../../model/account/customer';
import { PurchaseFlowType } from '../../platform/appConfig';
import { isSharingLogsSupported } from '../../platform/capabilities';
import { isBigScreen, isMobile, isWeb } from '../../platform/flags';
import { findScreen } from '../../ui/frame/screenTable';
import { IconType } from '../../ui/kit/icon/IconType';

/** What the device itself does for the viewer. */
const ACTIONS = ['shareLogs', 'openSystemSettings'] as const;

export type SettingsAction = (typeof ACTIONS)[number];

export interface SettingsEntry {
  readonly route: AppRoutes | SettingsAction;
  readonly label: TextKey;
  readonly icon: IconType;
}

export interface SettingsFacts {
  readonly configuration: Configuration;
  /** In which there is anything to read. */
  readonly uiLanguages: readonly string[];
  /** Neither a guest nor somebody who has still to sign in. */
  readonly isCustomer: boolean;
  /** Also a guest has one, and nobody before the sign-in. */
  readonly profile?: { readonly isMain: boolean; readonly isPCEnabled: boolean };
  /** Parental control has something to go by. */
  readonly hasParentalControl: boolean;
  readonly consents: readonly ConsentType[];
  readonly hasFeedback: boolean;
  /** The payment provider keeps them, and lets the viewer delete them here. */
  readonly hasStoredCards: boolean;
}

type Row = readonly [isOffered: boolean, route: SettingsEntry['route'], label: TextKey, icon: IconType];

const hasChoice = (...lists: readonly (readonly unknown[])[]) => lists.some(({ length }) => length > 1);

/** What this viewer can decide on this device. An entry without a screen is left out. */
export function createSettingsMenu({ configuration, uiLanguages, isCustomer, profile, ...facts }: SettingsFacts) {
  const isViewer = isCustomer && profile !== undefined;
  const hasConsent = (...types: ConsentType[]) => facts.consents.some((type) => types.includes(type));
  const { audioLanguages, subtitlesLanguages, availableDateFormats, availableTimeFormats } = configuration;
  const { purchaseFlowType, subscriptionsEnabled } = configuration;
  const hasLanguages = profile !== undefined && hasChoice(uiLanguages, audioLanguages, subtitlesLanguages);
  const hasFormats = profile !== undefined && hasChoice(availableDateFormats, availableTimeFormats);
  const hasParentalControl = isViewer && facts.hasParentalControl;
  const hasLocks = hasParentalControl && profile.isPCEnabled && configuration.unblockAllItemsEnabled;
  const hasAdvertising = isBigScreen && isWeb && configuration.syntheticIFAEnabled;
  // On touch nobody watches for it.
  const hasTimeout = isBigScreen && configuration.uiStreamingInactivityTimeout.length > 0;
  const sharesLogs = isSharingLogsSupported && configuration.isEnabledSharingLogs;
  const logs: Row = [sharesLogs, 'shareLogs', 'settings.shareLogs', IconType.MoreInfo];
  return {
    profile: listEntries([
      [hasLocks, AppRoutes.SettingsBlockedContent, 'settings.blockedContent.title', IconType.Lock],
      [isViewer && configuration.profilesEnabled, AppRoutes.SettingsName, 'settings.profileName', IconType.Profile],
      [hasLanguages, AppRoutes.SettingsLanguage, 'settings.language', IconType.Language],
      [hasFormats, AppRoutes.SettingsTimeAndDate, 'settings.timeAndDate', IconType.Time],
      [
        hasParentalControl,
        AppRoutes.SettingsParentalControl,
        'settings.parentalControl.parentalControl',
        IconType.ParentalControlSettings,
      ],
      [isViewer, AppRoutes.SettingsPin, 'settings.myPin', IconType.Pin],
      // On big screens it stands among what else concerns the profile.
      [
        isMobile && isViewer && !profile.isMain && configuration.profileDeletionSupported,
        AppRoutes.SettingsDeleteProfile,
        'settings.deleteProfile',
        IconType.Trash,
      ],
      ...(profile ? [logs] : []),
    ]),
    account: listEntries([
      [
        isCustomer && configuration.isPersonalDataEnabled,
        AppRoutes.SettingsPersonalData,
        'settings.personalData.title',
        IconType.PersonalData,
      ],
      [isCustomer, AppRoutes.SettingsCustomer, 'settings.customer', IconType.Customer],
      [isCustomer && configuration.areOrdersListed, AppRoutes.SettingsOrders, 'settings.orders.title', IconType.Orders],
      [
        isCustomer && subscriptionsEnabled,
        AppRoutes.SettingsSubscriptions,
        'settings.subscriptions',
        IconType.Subscriptions,
      ],
      // Elsewhere the subscriptions lead there.
      [
        isCustomer && facts.hasStoredCards && !subscriptionsEnabled && purchaseFlowType === PurchaseFlowType.Full,
        AppRoutes.PaymentMethods,
        'subscription.managePaymentMethods',
        IconType.SubscriptionsMenu,
      ],
      [
        isCustomer && !configuration.isBlockedRegisteredDevicesScreen,
        AppRoutes.SettingsRegisteredDevices,
        'settings.registeredDevices',
        IconType.Device,
      ],
      [true, AppRoutes.SettingsAppVersion, 'settings.appVersion', IconType.AppVersion],
      [hasAdvertising, AppRoutes.SettingsAds, 'settings.ads.ads', IconType.Ads],
      [configuration.enabledBOSelection, AppRoutes.SettingsBackOffice, 'settings.backoffice', IconType.Backoffice],
      [Boolean(configuration.helpURL), AppRoutes.SettingsHelp, 'settings.help', IconType.Help],
      [facts.hasFeedback, AppRoutes.SettingsFeedback, 'settings.feedback', IconType.Feedback],
      [
        hasConsent(ConsentType.Mandatory, ConsentType.Disclaimer),
        AppRoutes.SettingsConsentsMandatory,
        'settings.consents.menuMandatory',
        IconType.Legal,
      ],
      [
        isCustomer && configuration.areConsentsKept && hasConsent(ConsentType.Optional),
        AppRoutes.SettingsConsentsOptional,
        'settings.consents.menuOptional',
        IconType.WatchListSidebar,
      ],
      [hasTimeout, AppRoutes.SettingsInactivityTimeout, 'settings.inactivityTimeout.title', IconType.Time],
      // Before the sign-in, which may be what fails, there is no profile to list it with.
      ...(profile ? [] : [logs]),
    ]),
    system: listEntries([
      [
        isBigScreen && configuration.isLauncher,
        'openSystemSettings',
        'settings.androidSettings',
        IconType.SettingsAndroid,
      ],
    ]),
  };
}

export type SettingsMenu = ReturnType<typeof createSettingsMenu>;

function listEntries(rows: readonly Row[]): readonly SettingsEntry[] {
  return rows.flatMap(([isOffered, route, label, icon]) =>
    isOffered && (isAction(route) || findScreen(route)) ? [{ route, label, icon }] : [],
  );
}

export function isAction(route: SettingsEntry['route']): route is SettingsAction {
  return ACTIONS.some((action) => action === route);
}
