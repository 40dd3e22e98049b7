/*
 * Holds the state of one advertising banner and gives a screen both the flags that follow from it
 * and a function that renders the overlay. The overlay reports back through setState, which closes
 * the circle.
 */
import type { ReactNode } from 'react';
import { mw } from '../../../core/mw';
import { usePropsDependentState } from '../../../ui/foundation/hooks/usePropsDependentState';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import type { GoogleAdOverlayProps } from './GoogleAdOverlay';
import { GoogleAdState } from './GoogleAdState';

const GoogleAdOverlay = zorvanExtra<GoogleAdOverlayProps>(
  async () => (await import('./GoogleAdOverlay')).GoogleAdOverlay,
);

interface AdOptions {
  readonly enabled: boolean;
  /** It goes on loading while it can't be seen. */
  readonly visible?: boolean;
}

interface AdControls {
  readonly googleAdEnabled: boolean;
  readonly googleAdLoading: boolean;
  readonly googleAdVisible: boolean;
  renderGoogleAdOverlay(): ReactNode;
}

/** The banner over the picture, where the operator has configured one. */
export function useGoogleAdOverlay({ enabled, visible = true }: AdOptions): AdControls {
  const { googleAdUnitId: unitId, googleAdSize: size } = mw.configuration;
  const googleAdEnabled = enabled && unitId !== '';
  // Starts over when googleAdEnabled changes, so a banner that failed gets another try once it is
  // switched off and on.
  const [state, setState] = usePropsDependentState(googleAdEnabled ? GoogleAdState.Loading : GoogleAdState.Idle);
  const googleAdLoading = state === GoogleAdState.Loading;
  const googleAdVisible = visible && state === GoogleAdState.Present;
  return {
    googleAdEnabled,
    googleAdLoading,
    googleAdVisible,
    // Switched off, it gives false, which React renders as nothing, so the overlay unmounts and
    // its banner is cleaned up. A banner that is merely covered stays mounted.
    renderGoogleAdOverlay: () =>
      googleAdEnabled && (
        <GoogleAdOverlay
          unitId={unitId}
          size={size}
          visible={googleAdVisible}
          loading={googleAdLoading}
          onStateChange={setState}
        />
      ),
  };
}
