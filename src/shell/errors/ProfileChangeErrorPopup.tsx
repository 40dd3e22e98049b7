import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { CustomerEvent } from '../../services/customer/customerEvents';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { LazyErrorPopup } from '../../ui/kit/modal/lazyPopups';
import { useErrorPopup } from '../../ui/kit/modal/useErrorPopup';

/** Tells of a switch of profiles that has failed. The viewer stays where they were. */
export function ProfileChangeErrorPopup() {
  const { t } = useTranslation();
  const { error, showError, onCloseErrorPopup } = useErrorPopup();
  useServiceListener(
    CustomerEvent.ProfileChangeFailed,
    (mwError) => {
      // Without a first profile the start can't go on, which has a page of its own.
      if (mw.isInitialized) showError({ mwError, message: t('common.switchProfileError') });
    },
    () => mw.customer,
  );
  return error ? <LazyErrorPopup error={error} onClose={onCloseErrorPopup} /> : null;
}
