import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { WizardButton } from '../../kit/controls/rows/WizardButton';
import { WaitingSpinner } from './WaitingSpinner';

interface Props {
  /** Says what isn't there. */
  readonly description: string;
  readonly loading: boolean;
  readonly onRetry: () => Promise<void>;
}

/** Stands in for a list until it has come. The way to try again stays during the next try: the focus is on it. */
export function MissingList({ description, loading, onRetry }: Props) {
  const { t } = useTranslation();
  const [hasFailed, setHasFailed] = useState(!loading);
  if (!loading && !hasFailed) setHasFailed(true);
  if (!hasFailed) return <WaitingSpinner />;
  return (
    <WizardButton
      description={description}
      label={t('common.tryAgain')}
      loading={loading}
      testID="button_retry"
      onPress={() => void onRetry()}
    />
  );
}
