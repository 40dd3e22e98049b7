import { useTranslation } from '../../../i18n/useTranslation';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

export type RecordingQuestion = 'cancelRecording' | 'cancelSeries' | 'deleteRecording';

interface RecordingConfirmationPopupProps {
  readonly what: RecordingQuestion;
  readonly startsAtCancel?: boolean;
  readonly onAnswer: (isSure: boolean) => void;
}

export function RecordingConfirmationPopup({ what, startsAtCancel, onAnswer }: RecordingConfirmationPopupProps) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      visible
      focusPositiveAction={!startsAtCancel}
      title={t(`recordings.confirmationPopup.${what}.title`)}
      message={t(`recordings.confirmationPopup.${what}.message`)}
      onPositive={() => onAnswer(true)}
      onNegative={() => onAnswer(false)}
      onModalClose={() => onAnswer(false)}
    />
  );
}
