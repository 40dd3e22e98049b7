import type { ReactNode } from 'react';
import { useLayoutEffect, useRef } from 'react';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useRtlSign } from '../../../ui/foundation/hooks/useRtl';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { trackPan } from './trackPan';

/** A drag back by more than this closes the panel; any other one opens it. */
const CLOSE_THRESHOLD = 50;

interface Props {
  readonly leftMenuShowed: boolean;
  readonly disabled: boolean;
  readonly panelWidth: number;
  /** Shows panel and picture on the way: 0 is closed and 1 is open. */
  readonly draw: (share: number) => void;
  readonly settle: (isOpen: boolean) => void;
  /** The picture. */
  readonly children: ReactNode;
}

const styles = createStyles({ area: { touchAction: 'none' } });

/** Lets a finger drag the panel in from the side where reading starts, while the picture makes room for it. */
export function TabletSwipeView({ leftMenuShowed, disabled, panelWidth, draw, settle, children }: Props) {
  const area = useRef<HTMLElement>(null);
  const sign = useRtlSign();
  const isEnabled = useFunction(() => !disabled);
  const onMove = useFunction((travel: number) => {
    const share = Number(leftMenuShowed) + (sign * travel) / panelWidth;
    draw(Math.max(0, Math.min(1, share)));
  });
  const onEnd = useFunction((travel: number) => settle(sign * travel >= -CLOSE_THRESHOLD));
  const onCancel = useFunction(() => settle(leftMenuShowed));
  useLayoutEffect(
    () => (area.current ? trackPan(area.current, { axis: 'x', isEnabled, onMove, onEnd, onCancel }) : undefined),
    [isEnabled, onMove, onEnd, onCancel],
  );
  return (
    <View ref={area} style={[defaultStyles.fill, styles.area]}>
      {children}
    </View>
  );
}
