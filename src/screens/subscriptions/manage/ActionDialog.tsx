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
  readonly message?: string;
  readonly positiveLabel: string;
  readonly negativeLabel?: string;
  /** Answers what is told afterwards, if anything, or false where the question has changed and is asked anew. */
  readonly run: () => Promise<string | false | undefined>;
  readonly failure: string;
  readonly failureTitle?: string;
  /** False: the viewer has turned back. After a failure nobody knows what has changed. */
  readonly onEnd: (hasTried: boolean) => void;
  /** What the viewer can still choose. */
  readonly children?: ReactNode;
  /** By default the focus begins at the buttons. */
  readonly menuHasPreferredFocus?: boolean;
}

/** Asks, does it, and tells what came of it. */
export function ActionDialog({ run, failure, failureTitle, onEnd, ...question }: Props) {
  const { t } = useTranslation();
  const [outcome, setOutcome] = useState<{ readonly title?: string; readonly message: string }>();
  const { callback, isLoading } = useAsyncCallback(async () => {
    try {
      const message = await run();
      if (message) setOutcome({ message });
      else if (message === undefined) onEnd(true);
    } catch (error) {
      Log.error('SubscriptionSettings', 'A subscription could not be changed', error);
      // It may have taken effect all the same.
      const isUnknown = judgeFailure(error) === 'unknown';
      const told = isUnknown ? { message: t('subscription.error.unknown') } : { title: failureTitle, message: failure };
      reportShownError(told.message, error);
      setOutcome(told);
    }
  });
  if (outcome) return <InfoPopup visible {...outcome} onClose={() => onEnd(true)} />;
  if (isLoading) return <FullscreenActivityIndicator visible />;
  const turnBack = () => onEnd(false);
  return (
    <MessagePopup
      visible
      negativeLabel={t('common.back')}
      {...question}
      reverseActions
      onPositive={() => void callback()}
      onNegative={turnBack}
      onModalClose={turnBack}
    />
  );
}
