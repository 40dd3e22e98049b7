import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { t } from '../../../i18n/i18n';
import type { Translation } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { useAppContext } from '../../../ui/foundation/AppContext';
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

/** Answers whether the viewer is sure. */
export function askAboutDownload(what: 'cancelPopup' | 'restartPopup'): Promise<boolean> {
  return askInDialog((answer) => (
    <MessagePopup
      visible
      title={t(`download.${what}.title`)}
      message={t(`download.${what}.subtitle`)}
      positiveLabel={t(`download.${what}.ok`)}
      negativeLabel={t(`download.${what}.close`)}
      reverseActions
      onPositive={() => answer(true)}
      onNegative={() => answer(false)}
      onModalClose={() => answer(false)}
    />
  ));
}

/** Resolves when the viewer has read why nothing is downloaded. */
export function tellDownloadFailure(error: MWError): Promise<void> {
  return tell(REASONS.get(error.type) ?? 'generic', error);
}

export function tellStorageIsLow(): Promise<void> {
  return tell('deviceStorageLow');
}

function tell(reason: Reason, error?: MWError): Promise<void> {
  return askInDialog((answer) => <DownloadMessage reason={reason} error={error} onClose={() => answer(undefined)} />);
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
      buttonLabel={t('common.ok')}
      onClose={() => {
        onClose();
        if (reason === 'boInvalidAuthentication') logout();
      }}
    />
  );
}
