/*
 * Derives from a scroll view's props the styles of its viewport and its content, and whether its
 * indicator shows. Nothing is kept between calls.
 */
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import type { ZorvanScrollViewProps } from './scrollViewProps';

const styles = createStyles({
  viewport: { flexGrow: 1, flexShrink: 1 },
  row: { flexDirection: 'row' },
});

export function viewportStyleOf({ horizontal, style }: ZorvanScrollViewProps): StyleProp {
  return [styles.viewport, horizontal && styles.row, style];
}

export function contentStyleOf(props: ZorvanScrollViewProps): StyleProp {
  // `left` goes to the start border, so in a right-to-left layout that inset lies on the right.
  const { horizontal, contentContainerStyle, contentInset } = props;
  // As a border, the inset adds to whatever padding the content has.
  const inset = contentInset && {
    borderColor: 'transparent',
    borderTopWidth: contentInset.top,
    borderBottomWidth: contentInset.bottom,
    borderStartWidth: contentInset.left,
    borderEndWidth: contentInset.right,
  };
  return [horizontal && styles.row, contentContainerStyle, inset];
}

export function showsIndicator(props: ZorvanScrollViewProps): boolean {
  // Only an explicit `false` hides the indicator; undefined shows it. The setting for the other
  // axis is ignored.
  return (props.horizontal ? props.showsHorizontalScrollIndicator : props.showsVerticalScrollIndicator) !== false;
}
