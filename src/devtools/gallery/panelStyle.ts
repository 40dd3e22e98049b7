import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';

/** A surface of the gallery itself, filled with chips. */
export const { panelStyle } = createStyles({
  panelStyle: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'flex-start',
    padding: dimensions.margins.medium,
    overflowY: 'auto',
    backgroundColor: '#827979',
  },
});
