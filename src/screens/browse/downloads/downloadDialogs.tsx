import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { t } from '../../../i18n/i18n';
import type { Translation } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

const REASONS = new Map<MWErrorType, keyof Translation['download']['errors']>([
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
  return askInDialog((answer) => <DownloadFailure error={error} onClose={() => answer(undefined)} />);
}

function DownloadFailure({ error, onClose }: { readonly error: MWError; readonly onClose: () => void }) {
  const { t } = useTranslation();
  const { logout } = useAppContext();
  const reason = REASONS.get(error.type) ?? 'generic';
  const texts = { title: t(`download.errors.${reason}.title`), message: t(`download.errors.${reason}.message`) };
  return (
    <ErrorPopup
      error={{ ...texts, mwError: error }}
      buttonLabel={t('common.ok')}
      onClose={() => {
        onClose();
        if (error.type === MWErrorType.BOInvalidAuthentication) logout();
      }}
    />
  );
}
