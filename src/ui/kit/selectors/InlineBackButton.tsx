/*
 * Supplies a back button in two forms and settles on one when the module loads, by `isBigScreen`.
 * The big-screen form hands its props on to `ZorvanButton`, while the touch form builds a bare
 * icon inside `Interactive` and takes its colour from the theme. Both carry the test ID
 * `button_back`, so a test finds either in the same way.
 */
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import { thumbSlop } from '../controls/thumbSlop';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';

export interface InlineBackButtonProps {
  readonly onPress?: () => void;
  /** The touch form only has it read aloud. */
  readonly text?: string;
  readonly style?: StyleProp;
  /**
   * Reaches `ZorvanButton` through the spread in the big-screen form. The touch form does not read
   * it.
   */
  readonly staticallyFocused?: boolean;
}

const { size } = dimensions.backButton;

const colorUpdater = new StylesUpdater(({ button }) => button.primary.background);

/**
 * The fixed props follow the spread, so a caller cannot replace the test ID, theme or icon.
 */
function InlineBackButtonGrosso(props: InlineBackButtonProps) {
  return (
    <ZorvanButton
      {...props}
      testID="button_back"
      theme={ZorvanButtonTheme.Secondary}
      icon={{ type: IconType.BackSTB }}
      isCornerIcon
    />
  );
}

function InlineBackButtonPiccolo({ text, style, onPress }: InlineBackButtonProps) {
  const colors = useStyles(colorUpdater);
  return (
    <Interactive
      testID="button_back"
      accessibilityLabel={text}
      hitSlop={thumbSlop(size, size)}
      style={style}
      onPress={onPress}
    >
      <Icon type={IconType.BackMobile} size={size} color={colors.focused} />
    </Interactive>
  );
}

/** The way back that stands in a grid's header, among its selectors. */
export const InlineBackButton = isBigScreen ? InlineBackButtonGrosso : InlineBackButtonPiccolo;
