import type { ReactNode } from 'react';
import { PipModeState } from '../../foundation/navigation/PipModeState';
import { usePipModeState } from '../../foundation/navigation/usePipModeState';

/** Hides what has no place in a window that is, or is becoming, a picture in the picture. */
export function PictureInPictureGuard({ children }: { readonly children: ReactNode }) {
  return usePipModeState() === PipModeState.Disabled && children;
}
