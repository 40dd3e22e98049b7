import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
import type { ZorvanButtonProps } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize } from '../../../ui/kit/buttons/ZorvanButtonTheme';

export function NextButton({ text, ...props }: ZorvanButtonProps) {
  const { t } = useTranslation();
  return (
    <ZorvanButton
      testID="button_next"
      size={isMobile ? ButtonSize.S : ButtonSize.M}
      {...props}
      text={text ?? t('common.next')}
    />
  );
}
