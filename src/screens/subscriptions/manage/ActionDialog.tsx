import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

interface Props {
  readonly title?: string;
  readonly message: string;
  readonly positiveLabel: string;
  readonly run: () => Promise<unknown>;
  /** What is told afterwards. */
  readonly success: string;
  readonly failure: string;
  /** False: the viewer has turned back. After a failure nobody knows what has changed. */
  readonly onEnd: (hasTried: boolean) => void;
}

/** Asks, does it, and tells what came of it. */
export function ActionDialog({ run, success, failure, onEnd, ...question }: Props) {
  const { t } = useTranslation();
  const { callback, isLoading, isSuccess, error } = useAsyncCallback(() =>
    run().catch((reason: unknown) => {
      Log.error('SubscriptionSettings', 'A subscription could not be changed', reason);
      throw reason;
    }),
  );
  if (isLoading) return <FullscreenActivityIndicator visible />;
  if (isSuccess) return <InfoPopup visible message={success} onClose={() => onEnd(true)} />;
  if (error !== null) return <InfoPopup visible message={failure} onClose={() => onEnd(true)} />;
  const turnBack = () => onEnd(false);
  return (
    <MessagePopup
      visible
      {...question}
      negativeLabel={t('common.back')}
      reverseActions
      onPositive={() => void callback()}
      onNegative={turnBack}
      onModalClose={turnBack}
    />
  );
}
