import type { ReactNode, Ref } from 'react';
import { useContext } from 'react';
import { isIOS, isMobile } from '../../platform/flags';
import { motion } from '../../ui/foundation/dimensions';
import { useMergeRefs } from '../../ui/foundation/hooks/refs';
import { ScreenCoveredContext, ScreenFocusContext } from '../../ui/foundation/navigation/useIsScreenFocused';
import { StackFocusContext } from '../../ui/foundation/navigation/useIsStackFocused';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { FocusLayer } from '../../ui/kit/focus/FocusParent';
import type { BackLayer } from '../../ui/kit/input/BackLayer';
import { Direction } from '../../ui/kit/input/nativeActions';
import { BackPressCapture } from '../../ui/kit/input/useBackPressCapture';
import { AppReloadErrorBoundary } from '../errors/AppReloadErrorBoundary';
import type { Entrance } from './useEntrance';
import { useEntrance } from './useEntrance';

interface Props {
  readonly debugName?: string;
  readonly isFocused: boolean;
  /** Another screen has been opened from it, so that Back will bring it back. */
  readonly isCovered?: boolean;
  /** That of the navigator. */
  readonly layer: BackLayer;
  /** Without one it comes and goes at once. */
  readonly entrance?: Entrance;
  /** Answers whether there was a way back. */
  readonly onBack: () => boolean;
  readonly ref?: Ref<HTMLElement>;
  readonly children: ReactNode;
}

const TO_TOP_MENU = [Direction.Up];

const styles = createStyles({
  // Still laid out, so that it keeps its scroll positions and returns without a layout.
  // Visibility restyles every element below, which must not hold up the screen that comes. Until then it lies behind
  // that one, whose taps it would take.
  hidden: {
    opacity: 0,
    zIndex: -1,
    visibility: 'hidden',
    transitionProperty: 'visibility, opacity',
    transitionDelay: '1500ms, 0ms',
    transitionDuration: '0ms, 0ms',
  },
  fading: { transitionDuration: `0ms, ${motion.quickMs}ms` },
});

/** A place for a screen, which stays mounted while another one is in front. */
export function Scene({ debugName, isFocused, isCovered = false, layer, onBack, entrance, ref, children }: Props) {
  const view = useEntrance(isFocused, entrance);
  const isNavigatorInSight = useContext(ScreenFocusContext);
  const isStackCovered = useContext(ScreenCoveredContext);
  return (
    <StackFocusContext value={isNavigatorInSight}>
      <ScreenFocusContext value={isNavigatorInSight && isFocused}>
        <ScreenCoveredContext value={isCovered || isStackCovered}>
          <BackPressCapture layer={layer} onBack={onBack} />
          <FocusLayer
            ref={useMergeRefs([view, ref])}
            debugName={debugName}
            active={isFocused}
            rememberLastFocused
            allowStaticLayerFocus
            trapExitEdges={TO_TOP_MENU}
            style={[defaultStyles.fill, !isFocused && styles.hidden, isIOS && entrance && styles.fading]}
          >
            <AppReloadErrorBoundary hasLogo={isMobile}>{children}</AppReloadErrorBoundary>
          </FocusLayer>
        </ScreenCoveredContext>
      </ScreenFocusContext>
    </StackFocusContext>
  );
}
