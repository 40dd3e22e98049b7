import type { MouseEventHandler } from 'react';
import { createElement } from 'react';
import { useRtl } from '../hooks/useRtl';
import { createStyles } from '../theme/createStyles';
import { useLayoutRef } from './layout';
import { createStyleResolver } from './resolveStyle';
import type { ElementProps } from './View';

export interface TextProps extends ElementProps {
  /** What doesn't fit ends in an ellipsis. */
  readonly numberOfLines?: number;
  readonly ellipsizeMode?: 'tail' | 'clip';
  /** Within another text, whose direction it takes part in. Any other runs as its own letters do. */
  readonly isSpan?: boolean;
  readonly onPress?: () => void;
}

const resolveTextStyle = createStyleResolver({
  position: 'relative',
  boxSizing: 'border-box',
  display: 'inline',
  flexShrink: 0,
  minWidth: 0,
  minHeight: 0,
  margin: 0,
  padding: 0,
  whiteSpace: 'pre-wrap',
  wordWrap: 'break-word',
});

const styles = createStyles({
  oneLine: { maxWidth: '100%', overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap', wordWrap: 'normal' },
  lines: {
    display: '-webkit-box',
    WebkitBoxOrient: 'vertical',
    maxWidth: '100%',
    textOverflow: 'ellipsis',
    // Safari puts the ellipsis after a space that is kept, and cuts it off.
    whiteSpace: 'pre-line',
    // A line is aligned before it gets its ellipsis, which then hangs outside the box: Latin in a Hebrew layout would
    // lose it. Engines that can't clip one axis alone would draw the lines after the ellipsis.
    ...(globalThis.CSS?.supports?.('overflow', 'clip') ? { overflowY: 'clip' } : { overflow: 'hidden' }),
  },
  clipped: { textOverflow: 'clip' },
  pressable: { cursor: 'pointer' },
});

function pressWith(onPress: () => void): MouseEventHandler {
  return (event) => {
    event.stopPropagation();
    onPress();
  };
}

/** Words without a look of their own. */
export function Text(props: TextProps) {
  const isRtl = useRtl();
  if (props.onLayout) return <MeasuredText {...props} />;
  const { style, testID, numberOfLines = 0, ellipsizeMode, isSpan, onPress, onLayout, ...attributes } = props;
  const fullStyle = [
    numberOfLines > 0 && (numberOfLines > 1 ? styles.lines : styles.oneLine),
    ellipsizeMode === 'clip' && styles.clipped,
    style,
    onPress && styles.pressable,
    numberOfLines > 1 && { WebkitLineClamp: numberOfLines },
  ];
  return createElement(isSpan ? 'span' : 'div', {
    dir: isSpan ? undefined : 'auto',
    ...(onPress && { onClick: pressWith(onPress), tabIndex: 0 }),
    ...attributes,
    'data-testid': testID,
    ...resolveTextStyle(fullStyle, isRtl),
  });
}

function MeasuredText({ onLayout, ref, ...props }: TextProps) {
  return <Text {...props} ref={useLayoutRef(onLayout, ref)} />;
}
