import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { WizardButton } from '../../kit/controls/rows/WizardButton';

interface Props {
  /** Says what isn't there. */
  readonly description: string;
  readonly loading: boolean;
  readonly onRetry: () => Promise<void>;
}

/** For a list that is missing. Once it has failed, it stays while the next try runs: the focus is on it. */
export function RetryRow({ description, loading, onRetry }: Props) {
  const { t } = useTranslation();
  const [hasFailed, setHasFailed] = useState(!loading);
  if (!loading && !hasFailed) setHasFailed(true);
  if (!hasFailed) return null;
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
