import { memo } from 'react';
import type { MWErrorType } from '../../../core/errorTypes';
import { doNothing } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ErrorRecord } from './describeError';
import { describeError } from './describeError';
import { MessagePopup } from './MessagePopup';
import { PortalLayerPriority } from './portals/PortalLayerPriority';

interface Props {
  /** The popup shows while there is one. */
  readonly error?: ErrorRecord | null;
  /** The types for which the record's own texts hold, rather than the standard ones. */
  readonly handledErrorType?: readonly MWErrorType[];
  readonly positiveButtonLabel?: string;
  /** Of the button that only closes, unless that is to cancel something. */
  readonly buttonLabel?: string;
  /** Also runs before `onRetry` and `onPositive`. */
  readonly onClose?: () => void;
  readonly onRetry?: () => void;
  /** Takes the place of `onRetry`. */
  readonly onPositive?: () => void;
}

/** Lies above the other dialogs. */
export const ErrorPopup = memo(function ErrorPopup({
  error,
  onClose = doNothing,
  onRetry,
  onPositive,
  ...props
}: Props) {
  const { t } = useTranslation();
  const shown = error && describeError(error, t, props.handledErrorType);
  return (
    <MessagePopup
      {...shown}
      error={error?.mwError ?? null}
      visible={Boolean(shown)}
      layerPriority={PortalLayerPriority.ModalHigh}
      positiveLabel={onPositive ? props.positiveButtonLabel : t('common.tryAgain')}
      negativeLabel={props.buttonLabel}
      onPositive={onPositive ?? onRetry}
      onClose={onClose}
    />
  );
});
