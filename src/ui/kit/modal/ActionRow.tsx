import { isPhone } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import { FocusParent } from '../focus/FocusParent';
import { LazyActionButtons } from './lazyPopups';

export interface Action {
  readonly text: string;
  readonly testID: string;
  readonly onPress: () => void;
  /** The main one. */
  readonly highlighted?: boolean;
  readonly loading?: boolean;
  readonly disabled?: boolean;
}

export interface ActionRowProps {
  readonly actions: readonly Action[];
}

const styles = createStyles({
  row: {
    flexDirection: isPhone ? 'column' : 'row',
    flexWrap: isPhone ? 'nowrap' : 'wrap',
    justifyContent: 'center',
    marginTop: dimensions.margins.xLarge,
  },
  // All as wide as the widest. In a line the third would have no room, or stand alone in the next.
  column: isPhone ? {} : { flexDirection: 'column', alignSelf: 'center' },
});

/** The buttons under a notice. The focus enters at the first. */
export function ActionRow({ actions, style }: ActionRowProps & { readonly style?: StyleProp }) {
  return (
    <FocusParent holdFocus style={[styles.row, actions.length > 2 && styles.column, style]}>
      <LazyActionButtons actions={actions} />
    </FocusParent>
  );
}
