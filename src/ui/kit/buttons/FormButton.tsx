import { useState } from 'react';
import { Log } from '../../../core/log';
import { PostProcessors } from '../../../i18n/PostProcessors';
import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import type { ZorvanButtonProps } from './ZorvanButton';
import { ZorvanButton } from './ZorvanButton';
import { ZorvanButtonTheme } from './ZorvanButtonTheme';

/** The `postProcess` option for the translation of a button's label. */
export const buttonTextPostProcessor = PostProcessors.Capitalize;

export interface FormButtonProps extends ZorvanButtonProps {
  /** The form's main action. */
  readonly positive?: boolean;
}

export interface FormAsyncButtonProps extends FormButtonProps {
  readonly onPress: () => Promise<unknown>;
}

const styles = createStyles({ button: { width: '100%', marginTop: dimensions.formButton.marginTop } });

export function FormButton({ positive, theme, style, ...props }: FormButtonProps) {
  const ownTheme = positive ? ZorvanButtonTheme.Quinary : ZorvanButtonTheme.Primary;
  return <ZorvanButton {...props} theme={theme ?? ownTheme} style={[styles.button, style]} />;
}

/** Shows a spinner and refuses presses while its action runs. A failure is only logged. */
export function FormAsyncButton({ onPress, loading, ...props }: FormAsyncButtonProps) {
  const [isRunning, setIsRunning] = useState(false);
  const run = async () => {
    setIsRunning(true);
    try {
      await onPress();
    } catch (error) {
      Log.error('FormAsyncButton', 'onPress: action returned error', error);
    }
    setIsRunning(false);
  };
  return <FormButton {...props} loading={isRunning || loading} onPress={() => void run()} />;
}
