/*
 * Keeps one flag for whether the question is open: a Back press on the base layer sets it, the
 * popup's close clears it, and the popup is drawn only while it is set. Agreeing calls
 * closeApplication.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from '../i18n/useTranslation';
import { isApplicationExitOnBackConfirmationRequired } from '../platform/flags';
import { removeSplash } from '../ui/frame/LoadingScreen';
import { BackLayer } from '../ui/kit/input/BackLayer';
import { useBackPressCapture } from '../ui/kit/input/useBackPressCapture';
import { LazyMessagePopup } from '../ui/kit/modal/lazyPopups';
import { closeApplication } from './closeApplication';

/** Where the application can close, a Back that nobody takes asks whether to leave. `isAsked` tells of one before this was mounted. */
export function ExitConfirmation({ isAsked }: { readonly isAsked: boolean }) {
  const { t } = useTranslation();
  // Only the first render reads `isAsked`; a later change of it opens nothing.
  const [isAsking, setIsAsking] = useState(isAsked);

  // The first page lies above the application and would cover the question if Back came during the
  // start.
  useEffect(() => {
    if (isAsking) removeSplash();
  }, [isAsking]);
  const ask = () => {
    setIsAsking(true);
    return true;
  };
  useBackPressCapture(ask, isApplicationExitOnBackConfirmationRequired, BackLayer.Base);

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
