import type { ReactNode } from 'react';
import { useState } from 'react';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { judgeFailure } from '../../../services/payment/judgeFailure';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { reportShownError } from '../../../ui/kit/modal/shownErrors';

interface Props {
  readonly title?: string;
  readonly message: string;
  readonly positiveLabel: string;
  /** Answers what is told afterwards, if anything, or false where the question has changed and is asked anew. */
  readonly run: () => Promise<string | false | undefined>;
  readonly failure: string;
  /** False: the viewer has turned back. After a failure nobody knows what has changed. */
  readonly onEnd: (hasTried: boolean) => void;
  /** What the viewer can still choose. */
  readonly children?: ReactNode;
}

/** Asks, does it, and tells what came of it. */
export function ActionDialog({ run, failure, onEnd, ...question }: Props) {
  const { t } = useTranslation();
  const [outcome, setOutcome] = useState<string>();
  const { callback, isLoading } = useAsyncCallback(async () => {
    const told = await run().catch((error: unknown) => {
      Log.error('SubscriptionSettings', 'A subscription could not be changed', error);
      // It may have taken effect all the same.
      const message = judgeFailure(error) === 'unknown' ? t('subscription.error.unknown') : failure;
      reportShownError(message, error);
      return message;
    });
    if (told) setOutcome(told);
    else if (told === undefined) onEnd(true);
  });
  if (outcome) return <InfoPopup visible message={outcome} onClose={() => onEnd(true)} />;
  if (isLoading) return <FullscreenActivityIndicator visible />;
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
