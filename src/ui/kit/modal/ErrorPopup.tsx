import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { FocusLayerPriority } from '../focus/FocusLayerPriority';
import { IconType } from '../icon/IconType';
import type { NoticeTexts } from './Notice';
import { Popup, popupNegativeActions, popupReversedActions } from './Popup';

export interface ErrorRecord extends NoticeTexts {
  /** Gives the error code, unless the record has a subtitle of its own. */
  readonly mwError?: MWError;
}

interface ErrorPopupProps {
  /** The popup shows while there is one. */
  readonly error: ErrorRecord | undefined;
  /** Also runs before `onRetry`. */
  readonly onClose: () => void;
  readonly onRetry?: () => void;
}

export function ErrorPopup({ error, onClose, onRetry }: ErrorPopupProps) {
  const { t } = useTranslation();
  if (!error) return null;
  return (
    <Popup
      visible
      {...describeError(error, t)}
      layerPriority={FocusLayerPriority.ModalHigh}
      actions={onRetry ? popupReversedActions : popupNegativeActions}
      positiveLabel={t('common.tryAgain')}
      onClose={onClose}
      onPositive={onRetry}
    />
  );
}

/** A lost connection reads the same everywhere, whatever it has made fail. */
export function describeError({ mwError, ...texts }: ErrorRecord, t: Translate): NoticeTexts {
  const errorCode = mwError && t('common.errorCode', { errorCode: mwError.type });
  if (mwError?.type === MWErrorType.NetworkNoConnection) {
    return {
      icon: IconType.ErrorInternetConnection,
      title: t('common.noInternetConnectionTitle'),
      message: t('common.noInternetConnectionMessage'),
      subtitle: errorCode,
    };
  }
  return { ...texts, title: texts.title ?? t('common.error'), subtitle: texts.subtitle ?? errorCode };
}
