import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import type { ActionRowProps } from './ActionRow';

const { margins } = dimensions;

const styles = createStyles({
  button: {
    minWidth: dimensions.popup.button.width,
    marginTop: isBigScreen ? margins.medium : margins.large,
    marginHorizontal: isPhone ? 0 : margins.medium,
  },
});

/** What an `ActionRow` shows. */
export function ActionButtons({ actions }: ActionRowProps) {
  return actions.map(({ highlighted, ...action }, index) => (
    <ZorvanButton
      key={action.testID}
      {...action}
      theme={themeOf(highlighted)}
      // By themselves the two themes of the touch interface differ in height.
      size={isBigScreen ? undefined : ButtonSize.L}
      focusPriority={-index}
      style={styles.button}
    />
  ));
}

function themeOf(highlighted = false): ZorvanButtonTheme {
  if (highlighted) return ZorvanButtonTheme.Quinary;
  return isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Secondary;
}
