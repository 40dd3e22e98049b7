/*
 * Gives the password reset and the operator's help the same secondary look and the same test ID,
 * whichever of them is shown.
 */
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';

interface Props {
  readonly text: string;
  readonly onPress: () => void;
}

export function ForgotCredentialsButton({ text, onPress }: Props) {
  return (
    <ZorvanButton
      testID="button_forgot_credentials"
      theme={ZorvanButtonTheme.Secondary}
      text={text}
      onPress={onPress}
    />
  );
}
