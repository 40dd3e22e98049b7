/*
 * Renders one cell of a table, in the head or in a data row. With `onPress` it is an element that
 * takes focus and shows a frame, without it a plain view; role and style are the same for both.
 */
import type { ReactNode } from 'react';
import { isMobile } from '../../../../platform/flags';
import { View } from '../../../foundation/elements/View';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { Interactive } from '../../Interactive';
import { HeadCellType } from './tableColumns';
import { tableStyles } from './tableStyles';

interface Props {
  readonly component?: ReactNode;
  readonly width?: number;
  /** Without it the cell takes no focus. */
  readonly onPress?: () => void;
  readonly type?: HeadCellType;
  readonly isHead?: boolean;
}

export function TableCell({ component, width, onPress, type, isHead }: Props) {
  const styles = useStyles(tableStyles);
  // An empty head cell has no text to name a column by, so it counts as a plain cell.
  const role = isHead && component ? 'columnheader' : 'cell';
  // A width of 0 counts as none, and the cell shares the space left.
  const style = [
    styles.cell,
    width ? { width } : styles.sharingCell,
    isMobile && type !== HeadCellType.Left && styles.centredCell,
  ];
  // A disabled one would make a screen reader call the buttons in it disabled, too.
  if (!onPress) {
    return (
      <View role={role} style={style}>
        {component}
      </View>
    );
  }
  return (
    <Interactive role={role} style={style} styleFocused={styles.focusedCell} onPress={onPress}>
      {component}
    </Interactive>
  );
}
