/*
 * Shows content through a clipping viewport and moves it by a transform bound to an animated
 * offset, with no scrolling by the browser. Since the caller drives the offset, this view listens
 * to the offset's source only to keep the focus manager's geometry up to date.
 */
import { useLayoutEffect, useMemo } from 'react';
import type { AnimatedNode } from '../../foundation/animation/AnimatedValue';
import { ZorvanAnimated } from '../../foundation/animation/ZorvanAnimated';
import { View } from '../../foundation/elements/View';
import { createStyles } from '../../foundation/theme/createStyles';
import { focusManager } from '../focus/FocusManager';
import type { PositionedScrollViewProps } from './PositionedScrollView';

interface Props extends Pick<PositionedScrollViewProps, 'size' | 'style' | 'testID' | 'children'> {
  /** How far the content is shifted up. */
  readonly offsetY: AnimatedNode;
}

const styles = createStyles({
  viewport: { overflow: 'hidden' },
  content: { position: 'absolute', top: 0, start: 0, willChange: 'transform' },
});

/** Content of the given size that goes exactly where its offset does: the caller owns the animation. */
export function AnimatedScrollView({ offsetY, size, style, testID, children }: Props) {
  // Content goes up as the offset grows: 120 becomes a `translateY` of -120. The mapped node is
  // kept until another offset is passed.
  const translateY = useMemo(() => offsetY.map((offset) => -offset), [offsetY]);
  useLayoutEffect(() => {
    const { source } = offsetY;
    // Passes on the time left until the movement ends: an end at 1300 ms, seen at 1000 ms, gives
    // 300. The value that `on` returns serves as the cleanup.
    return source.on('change', () => focusManager.updateNodeGeometry(source.course.endMs - performance.now()));
  }, [offsetY]);
  return (
    <View testID={testID} style={[styles.viewport, style]}>
      <ZorvanAnimated.View style={[styles.content, size, { transform: [{ translateY }] }]}>
        {children}
      </ZorvanAnimated.View>
    </View>
  );
}
