import { useEffect, useLayoutEffect, useState } from 'react';
import { useTranslation } from '../i18n/useTranslation';
import { isApplicationExitOnBackConfirmationRequired } from '../platform/flags';
import { removeSplash } from '../ui/frame/LoadingScreen';
import { ZorvanBackHandler } from '../ui/kit/input/ZorvanBackHandler';
import { LazyMessagePopup } from '../ui/kit/modal/lazyPopups';
import { closeApplication } from './closeApplication';

/** Where the application can close, a Back that nobody takes asks whether to leave. `isAsked` tells of one before this was mounted. */
export function ExitConfirmation({ isAsked }: { readonly isAsked: boolean }) {
  const { t } = useTranslation();
  const [isAsking, setIsAsking] = useState(isAsked);

  useEffect(() => {
    if (isAsking) removeSplash();
  }, [isAsking]);
  // Before the effects in which screens and popups register, so that it is asked last.
  useLayoutEffect(() => {
    if (!isApplicationExitOnBackConfirmationRequired) return;
    return ZorvanBackHandler.addEventListener('hardwareBackPress', () => {
      setIsAsking(true);
      return true;
    }).remove;
  }, []);

  return (
    isAsking && (
      <LazyMessagePopup
        visible
        title={t('exitConfirmationPopup.title')}
        positiveLabel={t('exitConfirmationPopup.yes')}
        negativeLabel={t('exitConfirmationPopup.no')}
        onPositive={closeApplication}
        onClose={() => setIsAsking(false)}
      />
    )
  );
}
