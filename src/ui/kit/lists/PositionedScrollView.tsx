import type { MouseEvent, ReactNode, RefObject } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import type { AnimatedValue } from '../../foundation/animation/AnimatedValue';
import { ZorvanAnimated } from '../../foundation/animation/ZorvanAnimated';
import type { Style, StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { useRtl } from '../../foundation/hooks/useRtl';
import { createStyles } from '../../foundation/theme/createStyles';
import { useSlidingPosition } from './useSlidingPosition';

export interface PositionedScrollViewProps {
  /** Of the content. */
  readonly size: Size;
  /** Minus the offset of the content, counted from where reading starts. */
  readonly positionX?: AnimatedValue;
  readonly positionY?: AnimatedValue;
  /** Without it a position that is set slides there. A reference is read at each change, and so needs no render. */
  readonly animationsDisabled?: boolean | RefObject<boolean>;
  /** The content starts at the left in every language. */
  readonly ignoreRtl?: boolean;
  /** The offset is in the content's own coordinates. */
  readonly onTap?: (tap: { readonly offset: { readonly x: number; readonly y: number } }) => void;
  readonly style?: StyleProp;
  readonly contentContainerStyle?: Style;
  readonly testID?: string;
  readonly children?: ReactNode;
}

const styles = createStyles({
  viewport: { overflow: 'hidden' },
  content: { position: 'absolute', top: 0, willChange: 'transform' },
  fromLeft: { left: 0 },
  fromRight: { right: 0 },
});

/** A window on content that animated values move, at no render. */
export function PositionedScrollView(props: PositionedScrollViewProps) {
  const { size, animationsDisabled, ignoreRtl, onTap } = props;
  const isMirrored = useRtl() && !ignoreRtl;
  const maySlide = () => !(typeof animationsDisabled === 'object' ? animationsDisabled.current : animationsDisabled);
  const translateX = useSlidingPosition(props.positionX, maySlide);
  const translateY = useSlidingPosition(props.positionY, maySlide);

  const onClick = ({ currentTarget, clientX, clientY }: MouseEvent) => {
    const { left, right, top, width } = currentTarget.getBoundingClientRect();
    const scale = width / size.width;
    onTap?.({ offset: { x: (isMirrored ? right - clientX : clientX - left) / scale, y: (clientY - top) / scale } });
  };

  return (
    <View testID={props.testID} style={[styles.viewport, props.style]}>
      <ZorvanAnimated.View
        ignoreRtl={ignoreRtl}
        onClick={onTap && onClick}
        style={[
          styles.content,
          isMirrored ? styles.fromRight : styles.fromLeft,
          props.contentContainerStyle,
          { width: size.width, height: size.height, transform: [{ translateX }, { translateY }] },
        ]}
      >
        {props.children}
      </ZorvanAnimated.View>
    </View>
  );
}
