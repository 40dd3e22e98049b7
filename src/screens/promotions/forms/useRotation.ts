import { useEffect, useState } from 'react';
import { SECOND_MS } from '../../../core/time';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { PromotionalBannerMode } from '../../pages/banners/PromotionalBannerMode';
import type { PromotionalBannerFormProps } from '../bannerProps';

/** Which item a banner shows. They take turns by the clock until the viewer holds or chooses one. */
export function useRotation(props: PromotionalBannerFormProps) {
  const { items, mode, settings } = props;
  const { isScreenFocused } = useIsScreenFocused();
  const { setTimer, clearTimer } = useTimer();
  const [chosen, setChosen] = useState(0);
  // The guide may have taken items away.
  const index = Math.min(chosen, items.length - 1);

  const heroPeriod = settings.enabledAutoNextItemPlayback ? settings.autoNextItemPlaybackTimeout : 0;
  const period = mode === PromotionalBannerMode.Hero ? heroPeriod : settings.rotationTimeout;
  const isAllowed = props.isRotationEnabled && (props.isPreviewEnabled || !settings.enabledVideoPlayback);
  const isTurning = isScreenFocused && isAllowed && items.length > 1 && period > 0;

  const showNext = useFunction(() => setChosen((index + 1) % items.length));
  /** The next turn comes after a whole period. */
  const release = useFunction(() => (isTurning ? setTimer(showNext, period * SECOND_MS) : clearTimer()));
  const choose = useFunction((next: number) => {
    setChosen(next);
    release();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each item has a period of its own
  useEffect(release, [release, isTurning, period, items, index]);

  return { index, choose, showNext, hold: clearTimer, release };
}
