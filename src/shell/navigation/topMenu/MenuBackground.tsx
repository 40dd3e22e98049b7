import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { STBMenuState } from '../../../ui/foundation/navigation/STBMenuState';
import { useScrollReporter } from '../../../ui/foundation/navigation/useScrollReporter';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { GradientFill } from '../../../ui/kit/images/GradientFill';

const SHADE_PER_PIXEL = 0.005;
const MOST_SHADE = 0.75;

const styles = createStyles({
  shade: { ...defaultStyles.fill, backgroundColor: 'black', pointerEvents: 'none' },
  // Still dark at the bar's own line, under which a player has its buttons.
  gradient: { height: 2 * dimensions.mainMenu.height },
});

const gradientUpdater = new StylesUpdater(({ mainMenu: { gradientColor } }) => [
  gradientColor,
  transparent(gradientColor, dimensions.opacity.xxxhigh),
  transparent(gradientColor, 0),
]);
const GRADIENT_STOPS = [0, 0.4, 1];

/** Keeps the top menu legible over what is under it. */
export function MenuBackground({ state }: { readonly state?: STBMenuState }) {
  const colors = useStyles(gradientUpdater);
  return state === STBMenuState.Transparent ? (
    <ScrollShade />
  ) : (
    <GradientFill colors={colors} locations={GRADIENT_STOPS} style={styles.gradient} />
  );
}

/** Darkens as the page moves up under the bar. */
function ScrollShade() {
  const shade = Math.min(useScrollReporter().scrollOffset * SHADE_PER_PIXEL, MOST_SHADE);
  return <View style={[styles.shade, { opacity: shade }]} />;
}
