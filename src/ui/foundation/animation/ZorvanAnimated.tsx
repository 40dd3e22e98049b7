import type { Ref } from 'react';
import { useLayoutEffect, useRef } from 'react';
import type { ViewProps } from '../elements/View';
import { View } from '../elements/View';
import { useMergeRefs } from '../hooks/refs';
import { useLazyValue } from '../hooks/useLazyValue';
import { useRtlSign } from '../hooks/useRtl';
import type { AnimatedStyleProp } from './animatedStyle';
import { splitStyle } from './animatedStyle';
import { StylePlayer } from './StylePlayer';

export interface AnimatedViewProps extends Omit<ViewProps, 'style'> {
  readonly style?: AnimatedStyleProp;
  /** Without it, `translateX` runs towards the end of the line: to the left in a right-to-left language. */
  readonly ignoreRtl?: boolean;
  readonly ref?: Ref<HTMLElement>;
}

/** A view whose style may hold animated values; they move it without a render. Opacity and transform cost least. */
function AnimatedView({ style, ignoreRtl, ref, ...props }: AnimatedViewProps) {
  const rtlSign = useRtlSign();
  const trackedNames = useLazyValue(() => new Set<string>());
  const { still, tracks } = splitStyle(style, ignoreRtl ? 1 : rtlSign, trackedNames);
  const view = useRef<HTMLElement>(null);
  const player = useRef<StylePlayer>(undefined);

  useLayoutEffect(() => {
    if (!view.current) return;
    player.current ??= new StylePlayer(view.current);
    return player.current.play(tracks);
  }, [tracks]);

  return <View {...props} ref={useMergeRefs([view, ref])} style={still} />;
}

export const ZorvanAnimated = { View: AnimatedView } as const;
