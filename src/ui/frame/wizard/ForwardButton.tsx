import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
import type { ZorvanButtonProps } from '../../kit/buttons/ZorvanButton';
import { ZorvanButton } from '../../kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../kit/buttons/ZorvanButtonTheme';

export function ForwardButton({ text, ...props }: ZorvanButtonProps) {
  const { t } = useTranslation();
  return (
    <ZorvanButton
      testID="button_next"
      theme={isMobile ? ZorvanButtonTheme.Quinary : ZorvanButtonTheme.Primary}
      size={isMobile ? ButtonSize.S : ButtonSize.M}
      {...props}
      text={text ?? t('common.next')}
    />
  );
}
