import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { PinTries } from '../../services/profile/PinTries';
import { useCurrentProfile } from '../../ui/foundation/mwHooks/useCurrentProfile';
import { hasAccountPin } from '../profiles/parental/pinRequest';
import { CheckedPinKeyboard } from '../profiles/pin/CheckedPinKeyboard';
import { describePinOf } from '../profiles/pin/describePinOf';
import { HowToBuy } from './HowToBuy';
import { checkPurchasePin, hasPinForPurchases, hasPurchasePin } from './purchasePin';

interface Props {
  /** By default, it is a purchase. */
  readonly title?: string;
  readonly onClose: () => void;
  readonly onSuccess: () => Promise<void> | void;
  readonly onFailure?: (error: unknown) => void;
}

/** Stands before whatever changes the operator's bill. */
export function PurchasePinAuthenticationModal({ title, ...props }: Props) {
  const { t } = useTranslation();
  const currentProfile = useCurrentProfile();
  const owner = hasPurchasePin() ? undefined : (mw.customer.mainProfile ?? undefined);
  // Others would take it for their own.
  const isOfAnother = owner && !hasAccountPin() && currentProfile?.id !== owner.id;
  if (!hasPinForPurchases()) return <HowToBuy onClose={props.onClose} />;
  return (
    <CheckedPinKeyboard
      {...props}
      owner={owner}
      title={isOfAnother ? describePinOf(t, owner) : (title ?? t('purchase.title'))}
      refusedTitle={t('purchase.wrongPin')}
      tries={PinTries.ofPurchases()}
      check={checkPurchasePin}
    />
  );
}
