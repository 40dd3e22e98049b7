import { dimensions } from '../../../foundation/dimensions';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';

const { margins } = dimensions;

export const pickerStylesUpdater = new LaterStylesUpdater((colors) =>
  createStyles({
    row: { flexDirection: 'row', alignItems: 'center' },
    icon: { marginEnd: margins.medium },
    title: { textTransform: 'uppercase' },
    iconColor: colors.vodScreen.label,
    label: { color: colors.vodScreen.label, marginEnd: margins.large },
  }),
);
