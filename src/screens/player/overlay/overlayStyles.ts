import { motion } from '../../../ui/foundation/dimensions';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';

/** Of what lies over a picture. */
export const overlayStyles = createStyles({
  area: { ...defaultStyles.fill, pointerEvents: 'box-none' },
  /** It comes at once, and goes slowly. */
  faded: {
    opacity: 0,
    visibility: 'hidden',
    transitionProperty: 'opacity, visibility',
    transitionDuration: `${2 * motion.regularMs}ms`,
  },
});
