import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Translation } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

type Reason = keyof Translation['download']['errors'];

const REASONS = new Map<MWErrorType, Reason>([
  [MWErrorType.BOInvalidAuthentication, 'boInvalidAuthentication'],
  [MWErrorType.DownloadDevicesLimit, 'downloadDevicesLimit'],
  [MWErrorType.DownloadDeviceAndProviderLimit, 'downloadDeviceAndProviderLimit'],
  [MWErrorType.DownloadDeviceLimit, 'downloadDeviceLimit'],
  [MWErrorType.DownloadTitleLimit, 'downloadTitleLimit'],
  [MWErrorType.PlaybackLocationForbidden, 'playbackLocationForbidden'],
  [MWErrorType.PlaybackVPNForbidden, 'playbackVPNForbidden'],
  [MWErrorType.PlaybackEntitlementIssue, 'playbackEntitlementIssue'],
]);

interface DownloadQuestionProps {
  readonly what: 'cancelPopup' | 'restartPopup';
  readonly onAnswer: (isSure: boolean) => void;
}

/** Answers whether the viewer is sure. */
export function askAboutDownload(what: DownloadQuestionProps['what']): Promise<boolean> {
  return askInDialog((answer) => <DownloadQuestion what={what} onAnswer={answer} />);
}

function DownloadQuestion({ what, onAnswer }: DownloadQuestionProps) {
  const { t } = useTranslation();
  // A message may take its place, such as that of a full device.
  useUnmountEffect(() => onAnswer(false));
  return (
    <MessagePopup
      visible
      title={t(`download.${what}.title`)}
      message={t(`download.${what}.subtitle`)}
      positiveLabel={t(`download.${what}.ok`)}
      negativeLabel={t(`download.${what}.close`)}
      reverseActions
      onPositive={() => onAnswer(true)}
      onNegative={() => onAnswer(false)}
      onModalClose={() => onAnswer(false)}
    />
  );
}

export function tellDownloadFailure(error: MWError): void {
  tell(REASONS.get(error.type) ?? 'generic', error);
}

export function tellStorageIsLow(): void {
  tell('deviceStorageLow');
}

function tell(reason: Reason, error?: MWError): void {
  void askInDialog<void>((answer) => <DownloadMessage reason={reason} error={error} onClose={answer} />);
}

interface DownloadMessageProps {
  readonly reason: Reason;
  readonly error?: MWError;
  readonly onClose: () => void;
}

function DownloadMessage({ reason, error, onClose }: DownloadMessageProps) {
  const { t } = useTranslation();
  const { logout } = useAppContext();
  const texts = { title: t(`download.errors.${reason}.title`), message: t(`download.errors.${reason}.message`) };
  return (
    <ErrorPopup
      error={{ ...texts, mwError: error }}
      onClose={() => {
        onClose();
        if (reason === 'boInvalidAuthentication') logout();
      }}
    />
  );
}
