import { useTranslation } from '../../../i18n/useTranslation';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

export type RecordingQuestion = 'cancelRecording' | 'cancelSeries' | 'deleteRecording';

interface RecordingConfirmationPopupProps {
  readonly what: RecordingQuestion;
  readonly onAnswer: (isSure: boolean) => void;
}

export function RecordingConfirmationPopup({ what, onAnswer }: RecordingConfirmationPopupProps) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      visible
      title={t(`recordings.confirmationPopup.${what}.title`)}
      message={t(`recordings.confirmationPopup.${what}.message`)}
      onPositive={() => onAnswer(true)}
      onNegative={() => onAnswer(false)}
      onModalClose={() => onAnswer(false)}
    />
  );
}
