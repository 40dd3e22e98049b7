import { useImperativeHandle, useRef } from 'react';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { useFocusLeaf } from '../../ui/kit/focus/useFocusLeaf';
import { Direction } from '../../ui/kit/input/nativeActions';
import type { PromotionalBannerHandle } from './bannerProps';
import { PromotionalBannerFocusOrder } from './bannerProps';
import type { PromotionalBannerProps } from './PromotionalBanner';
import { LazyPromotionalBanner } from './usePageBanner';

interface BannerAreaProps extends PromotionalBannerProps {
  /** False while there is nothing to show. */
  readonly isActive: boolean;
  /** Downwards, to the rows. */
  onLeave(): void;
}

const TO_MENU = [Direction.Up];

/** The place of a big screen's banner. It can have the focus from the first frame on, whatever comes of the banner. */
export function BannerArea({ isActive, onLeave, ...props }: BannerAreaProps) {
  return (
    <FocusParent
      active={isActive}
      focusPriority={2}
      holdFocus
      trapFocus
      trapExitEdges={TO_MENU}
      onFocusTrapped={(direction) => direction === Direction.Down && onLeave()}
    >
      <HeldBanner {...props} />
    </FocusParent>
  );
}

/** No arrow finds what has no place. */
const NOWHERE = { current: null };

function HeldBanner({ ref, ...props }: Omit<BannerAreaProps, 'isActive' | 'onLeave'>) {
  const banner = useRef<PromotionalBannerHandle>(null);
  const isHolding = useRef(false);
  const enter = (order = PromotionalBannerFocusOrder.Swimlane) => banner.current?.focus(order) ?? false;

  const holder = useFocusLeaf(NOWHERE, {
    focusPriority: -1,
    onFocusChange(hasFocus) {
      isHolding.current = hasFocus;
      if (hasFocus) enter();
    },
    onArrow: () => enter(),
  });
  useImperativeHandle(ref, () => ({ focus: (order) => enter(order) || holder.forceFocus() }));
  const onMount = useFunction((handle: PromotionalBannerHandle | null) => {
    banner.current = handle;
    if (isHolding.current) enter();
  });

  return (
    <ErrorBoundary>
      <LazyPromotionalBanner {...props} ref={onMount} />
    </ErrorBoundary>
  );
}
