import { serverNowMs } from '../../../core/serverClock';
import { useTranslation } from '../../../i18n/useTranslation';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { validateYearOfBirth } from './profileRules';

const styles = createStyles({ hint: { textAlign: 'center' } });

/** Shows at a glance whether the year is the one that was meant. */
export function AgeHint({ yearOfBirth }: { readonly yearOfBirth?: number }) {
  const { t } = useTranslation();
  const isValid = yearOfBirth !== undefined && !validateYearOfBirth(yearOfBirth, true);
  return (
    <ZorvanText testID="text_age_hint" style={styles.hint}>
      {t('profileWizard.profileAgeIs', { age: isValid ? new Date(serverNowMs()).getFullYear() - yearOfBirth : '–' })}
    </ZorvanText>
  );
}
