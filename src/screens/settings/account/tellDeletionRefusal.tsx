import { AppRoutes } from '../../../core/AppRoutes';
import { MWError } from '../../../core/errors';
import type { Translate } from '../../../i18n/i18n';
import { t as translate } from '../../../i18n/i18n';
import { AccountDeletionErrorCode } from '../../../model/account/AccountDeletionErrorCode';
import { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import { isAnyBrowser } from '../../../platform/flags';
import { findScreen } from '../../../ui/frame/screenTable';
import { IconType } from '../../../ui/kit/icon/IconType';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { ErrorRecord } from '../../../ui/kit/modal/describeError';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';

const TEXTS = 'settings.accountDeletion.error';

export interface DeletionRefusal extends ErrorRecord<string> {
  /** The viewer can remove the obstacle under the subscriptions. */
  readonly isCancellable: boolean;
}

/** Why the account can't be deleted now, and what the viewer can do about it. */
export function describeDeletionRefusal(error: unknown, t: Translate): DeletionRefusal {
  const mwError = MWError.fromUnknown(error);
  const record = { mwError, icon: IconType.ErrorLimitation, isCancellable: false };
  switch (mwError.code) {
    case AccountDeletionErrorCode.SubscriptionNotCancelled: {
      const isCancellable = isAnyBrowser && findScreen(AppRoutes.SettingsSubscriptions) !== undefined;
      return {
        ...record,
        title: t(`${TEXTS}.subscriptionNotCancelled.title`),
        message: t(`${TEXTS}.subscriptionNotCancelled.${isCancellable ? 'message' : 'goToWebsite'}`),
        isCancellable,
      };
    }
    case AccountDeletionErrorCode.ThirdPartySubscriptionLinked: {
      const { extra: method } = mwError;
      const anyStore = `${TEXTS}.externalSubscriptionLinked.anyStore` as const;
      const store = t(method instanceof PaymentMethod ? method.displayName : anyStore);
      return {
        ...record,
        title: t(`${TEXTS}.externalSubscriptionLinked.title`, { store }),
        message: t(`${TEXTS}.externalSubscriptionLinked.message`),
      };
    }
    default:
      return { ...record, title: t(`${TEXTS}.other.title`), message: t(`${TEXTS}.other.message`) };
  }
}

/** `openSubscriptions` is for where a refusal still leaves the viewer there. */
export function tellDeletionRefusal(error: unknown, openSubscriptions?: () => void): Promise<void> {
  return askInDialog<void>((answer) => {
    const { isCancellable, ...refusal } = describeDeletionRefusal(error, translate);
    return (
      <ErrorPopup
        error={refusal}
        positiveButtonLabel={translate(`${TEXTS}.subscriptionNotCancelled.goToSubscriptions`)}
        onPositive={isCancellable ? openSubscriptions : undefined}
        onClose={() => answer()}
      />
    );
  });
}
