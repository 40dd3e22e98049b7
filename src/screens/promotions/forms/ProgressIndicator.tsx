import type { CSSProperties } from 'react';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';

const themeUpdater = new LaterStylesUpdater(({ vodScreen: { promotionalBanner } }) => ({
  '--active': promotionalBanner.progressIndicator.active,
  '--inactive': promotionalBanner.progressIndicator.inactive,
}));

interface ProgressIndicatorProps {
  readonly count: number;
  readonly index: number;
}

/** Tells which of so many items is shown. */
export function ProgressIndicator({ count, index }: ProgressIndicatorProps) {
  const theme = useStyles(themeUpdater) as CSSProperties;
  const segments = Array.from({ length: count }, (_, position) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a segment is its position
    <div key={position} className={position === index ? 'promo-segment-active' : undefined} />
  ));
  return (
    <div className="promo-indicator" style={theme} data-testid="progress_indicator" aria-hidden="true">
      {segments}
    </div>
  );
}
