import { FeedbackType } from '../../cms/FeedbackDefinition';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { PCPolicy } from '../../model/parental/PCPolicy';
import { PCType } from '../../model/parental/ratings';
import { isFeedbackTaken } from '../../reporting/packages/reportingUrl';
import { isCustomerSignedIn } from '../../services/customer/isCustomerSignedIn';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { useCurrentProfile } from '../../ui/foundation/mwHooks/useCurrentProfile';
import { useProfileProperties } from '../../ui/foundation/mwHooks/useProfileProperties';
import { useUILanguages } from '../profiles/edit/useUILanguages';
import { openLogSharing } from './developer/openLogSharing';
import type { SettingsAction, SettingsMenu } from './settingsMenu';
import { createSettingsMenu } from './settingsMenu';

/** `listsAccount`: also the entries of the account are shown. For some of them the back office has to be asked. */
export function useSettingsMenu(listsAccount = true): SettingsMenu {
  const profile = useCurrentProfile();
  // Parental control adds an entry.
  useProfileProperties();
  const asked = { enabled: listsAccount };
  const { data: consents = [] } = useAsyncRequest(fetchConsentTypes, [], asked);
  // Stored cards add one, too.
  useAsyncRequest(() => mw.payment.waitForMethodsIfSelling(), [], asked);
  const { data: feedback } = useAsyncRequest(() => mw.cms.getFeedbackDefinition(), [], asked);
  const uiLanguages = useUILanguages() ?? mw.configuration.uiLanguages;
  const { type, supportedRatingConfigurations } = PCPolicy.getInstance();
  return createSettingsMenu({
    configuration: mw.configuration,
    uiLanguages,
    isCustomer: isCustomerSignedIn(),
    profile,
    hasParentalControl: type !== PCType.RatingsBased || supportedRatingConfigurations.length > 0,
    consents,
    hasFeedback:
      feedback?.type === FeedbackType.Message || (feedback?.type === FeedbackType.Reasons && isFeedbackTaken()),
    hasStoredCards: mw.payment.paymentMethodsManagementSupported,
  });
}

async function fetchConsentTypes() {
  try {
    return (await mw.customer.getConsents(undefined, false)).map(({ type }) => type);
  } catch (error) {
    Log.error('SettingsMenu', 'The menu lacks the consents', error);
    return [];
  }
}

const ACTIONS: Readonly<Record<SettingsAction, () => Promise<void>>> = {
  shareLogs: openLogSharing,
  openSystemSettings: () => mw.system.work.run((work) => work.openSystemSettings()),
};

/** What the device itself does for the viewer. */
export function runAction(action: SettingsAction): void {
  ACTIONS[action]().catch((error: unknown) => Log.error('SettingsMenu', `${action} failed`, error));
}

/** What big screens show beside the menu until the viewer chooses. */
export function findFirstPart({ profile, account }: SettingsMenu): AppRoutes {
  const offered = [...profile, ...account].map(({ route }) => route);
  const first = [AppRoutes.SettingsName, AppRoutes.SettingsLanguage].find((route) => offered.includes(route));
  return first ?? AppRoutes.SettingsAppVersion;
}
