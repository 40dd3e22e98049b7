import { dimensions } from '../../../ui/foundation/dimensions';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { GradientFill } from '../../../ui/kit/images/GradientFill';

// Still dark at the bar's own line, under which a player has its buttons.
const styles = createStyles({ gradient: { height: 2 * dimensions.mainMenu.height } });

const gradientUpdater = new StylesUpdater(({ mainMenu: { gradientColor } }) => [
  gradientColor,
  transparent(gradientColor, 0),
]);
/** Nothing shines through at the bar's own line, where a screen may have a logo or a title. */
const GRADIENT_STOPS = [0.4, 1];

/** Keeps the top menu legible over a screen that leaves it no room. */
export function MenuBackground() {
  return <GradientFill colors={useStyles(gradientUpdater)} locations={GRADIENT_STOPS} style={styles.gradient} />;
}
