import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater } from '../../../ui/foundation/theme/StylesUpdater';

const distance = dimensions.margins.medium;

/** What follows a banner's facts keeps its distance from them, and begins the line where there are none. */
export const factsStyles = new StylesUpdater(({ promotionalBanner }) =>
  createStyles({
    factsLine: { ...defaultStyles.row, marginStart: -distance },
    factsText: { marginStart: distance, color: promotionalBanner.metadata.text },
  }),
);
