import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import { FocusParent } from '../focus/FocusParent';

export interface Action {
  readonly text: string;
  readonly testID: string;
  readonly onPress: () => void;
  /** The touch interface, having no focus to lead the eye, fills this button with colour. */
  readonly highlighted?: boolean;
  readonly loading?: boolean;
  readonly disabled?: boolean;
}

const { margins } = dimensions;

const styles = createStyles({
  row: {
    flexDirection: isPhone ? 'column' : 'row',
    flexWrap: isPhone ? 'nowrap' : 'wrap',
    justifyContent: 'center',
    marginTop: margins.xLarge,
  },
  button: {
    minWidth: dimensions.popup.button.width,
    minHeight: dimensions.popup.button.height,
    marginTop: isBigScreen ? margins.medium : margins.large,
    marginHorizontal: isPhone ? 0 : margins.medium,
  },
});

/** The buttons under a notice. The focus enters at the first. */
export function ActionRow({ actions }: { readonly actions: readonly Action[] }) {
  return (
    <FocusParent holdFocus style={styles.row}>
      {actions.map(({ highlighted, ...action }, index) => (
        <ZorvanButton
          key={action.testID}
          {...action}
          theme={themeOf(highlighted)}
          // By themselves the two themes of the touch interface differ in height.
          size={isBigScreen ? undefined : ButtonSize.L}
          focusPriority={-index}
          style={styles.button}
        />
      ))}
    </FocusParent>
  );
}

function themeOf(highlighted = false): ZorvanButtonTheme {
  if (isBigScreen) return ZorvanButtonTheme.Primary;
  return highlighted ? ZorvanButtonTheme.Quinary : ZorvanButtonTheme.Secondary;
}
