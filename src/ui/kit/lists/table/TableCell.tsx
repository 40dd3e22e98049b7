import type { ReactNode } from 'react';
import { isMobile } from '../../../../platform/flags';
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
  return (
    <Interactive
      role={isHead ? 'columnheader' : 'cell'}
      disabled={!onPress}
      style={[
        styles.cell,
        width ? { width } : styles.sharingCell,
        isMobile && type !== HeadCellType.Left && styles.centredCell,
      ]}
      styleFocused={styles.focusedCell}
      onPress={onPress}
    >
      {component}
    </Interactive>
  );
}
