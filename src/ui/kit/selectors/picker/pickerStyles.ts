import { dimensions } from '../../../foundation/dimensions';
import { createStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater } from '../../../foundation/theme/StylesUpdater';

const { margins } = dimensions;

export const pickerStylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    row: { flexDirection: 'row', alignItems: 'center' },
    icon: { marginEnd: margins.medium },
    iconColor: colors.vodScreen.label,
    label: { color: colors.vodScreen.label, marginEnd: margins.large },
  }),
);
