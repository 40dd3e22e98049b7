import { memo, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { isMouseAvailable } from '../../../platform/flags';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useFocusLeaf } from '../../../ui/kit/focus/useFocusLeaf';
import { Direction, NativeActions } from '../../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../../ui/kit/input/useNativeActionListener';
import { connectGuidePointer } from './connectGuidePointer';
import { GuideBody } from './GuideBody';
import { GuideGrosso } from './GuideGrosso';
import type { GuideGridProps } from './guideGridProps';

/** The guide of big screens, which is one leaf of the focus engine. */
export const EpgGrosso = memo(function EpgGrosso(props: GuideGridProps) {
  const { navigationDisabled } = props;
  const { width, height } = props.size;
  const body = useRef<HTMLDivElement>(null);
  const getProps = useFunction(() => props);
  const [controller] = useState(() => new GuideGrosso(getProps));
  const leaf = useFocusLeaf(body, {
    focusPriority: 1,
    onFocusChange: (hasFocus) => controller.setHasFocus(hasFocus),
    // Only a single press upwards leaves the guide: a held key stops at its first row.
    onArrow: (direction, isRepeat) =>
      navigationDisabled || controller.move(direction, isRepeat) || direction !== Direction.Up || isRepeat,
    onPress: () => navigationDisabled || props.onPressCapture?.() || controller.press(),
  });
  useNativeActionListener(NativeActions.Info, () => controller.pressInfo(), { active: !navigationDisabled });
  useLayoutEffect(() => controller.setSize({ width, height }), [controller, width, height]);
  useLayoutEffect(() => void leaf.forceFocus(), [leaf]);
  useEffect(
    () => (isMouseAvailable && body.current ? connectGuidePointer(body.current, controller, leaf) : undefined),
    [controller, leaf],
  );
  return <GuideBody controller={controller} body={body} grid={props} />;
});
