/*
 * Asks the platform's advertising service for a banner inside an element of its own and translates
 * the service's reports into a GoogleAdState for the caller. The state isn't kept here: it comes
 * back as the loading and visible props, which only decide about the spinner and the transparency.
 */
import { useEffect, useRef } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { platformServices } from '../../../platform/platformServices';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { Spinner } from '../../../ui/kit/Spinner';
import { GoogleAdState } from './GoogleAdState';

const styles = createStyles({
  box: {
    position: 'absolute',
    left: '10%',
    right: '10%',
    top: isBigScreen ? '50%' : 100,
    bottom: isBigScreen ? 300 : '50%',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  spinner: { ...defaultStyles.fill, top: '50%', alignItems: 'center', pointerEvents: 'none' },
});

export interface GoogleAdOverlayProps {
  readonly unitId: string;
  readonly size: string;
  readonly visible: boolean;
  readonly loading: boolean;
  readonly onStateChange: (state: GoogleAdState) => void;
}

export function GoogleAdOverlay({ unitId, size, visible, loading, onStateChange }: GoogleAdOverlayProps) {
  const banner = useRef<HTMLElement>(null);
  useEffect(() => {
    const arrive = () => onStateChange(GoogleAdState.Present);
    const leave = () => onStateChange(GoogleAdState.Idle);
    const { ads } = platformServices;
    // Without a banner service the caller must hear Idle, or its state would stay at Loading.
    if (!ads || !banner.current) {
      leave();
      return undefined;
    }
    const reports = { onAdLoaded: arrive, onAdOpened: arrive, onAdFailedToLoad: leave, onAdClosed: leave };
    // What showBanner returns runs as the effect's cleanup, so a new unit, size or onStateChange
    // ends this banner and requests another. The callback must therefore keep its identity between
    // renders.
    return ads.showBanner(banner.current, { unitId, size }, reports);
  }, [unitId, size, onStateChange]);

  return (
    <View style={styles.box}>
      <View ref={banner} testID="ad_banner" style={!visible && defaultStyles.transparent} />
      {loading && (
        <View style={styles.spinner}>
          <Spinner />
        </View>
      )}
    </View>
  );
}
