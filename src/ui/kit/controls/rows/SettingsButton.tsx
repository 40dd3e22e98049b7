import { isBigScreen } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { createStyles } from '../../../foundation/theme/createStyles';
import type { ZorvanButtonProps } from '../../buttons/ZorvanButton';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../buttons/ZorvanButtonTheme';

const DEFAULT_THEME = isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Secondary;

const styles = createStyles({ button: { minWidth: dimensions.toggleSwitch.width, flexShrink: 1 } });

/** The button at the end of a row. */
export function SettingsButton({ theme = DEFAULT_THEME, style, ...props }: ZorvanButtonProps) {
  return <ZorvanButton {...props} theme={theme} style={[styles.button, style]} />;
}
