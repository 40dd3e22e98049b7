import type { Size } from '../../../model/pictures/Picture';
import type { AnimatedValue } from '../../foundation/animation/AnimatedValue';
import { createStyles } from '../../foundation/theme/createStyles';
import type { PositionedScrollViewProps } from './PositionedScrollView';
import { PositionedScrollView } from './PositionedScrollView';

interface Props extends Pick<PositionedScrollViewProps, 'style' | 'testID' | 'children'> {
  /** Of what is seen. The children stand in a line, which may be longer. */
  readonly size: Size;
  /** Minus the offset of the content. */
  readonly position: AnimatedValue;
  readonly horizontal?: boolean;
  readonly doNotAnimate?: PositionedScrollViewProps['animationsDisabled'];
}

const styles = createStyles({ row: { flexDirection: 'row' } });

/** A clipped line of children that slides to each position that is set. */
export function SlidingScrollView({ size, position, horizontal, doNotAnimate, style, ...props }: Props) {
  return (
    <PositionedScrollView
      {...props}
      size={size}
      positionX={horizontal ? position : undefined}
      positionY={horizontal ? undefined : position}
      animationsDisabled={doNotAnimate}
      style={[size, style]}
      contentContainerStyle={horizontal ? styles.row : undefined}
    />
  );
}
