import { useRef } from 'react';

/** The tap for the sound does no more. */
export function useReelTap(isSilent: boolean, onPress: () => void) {
  const givesSound = useRef(false);
  return {
    onPointerDown() {
      givesSound.current = isSilent;
    },
    onClick() {
      // The sound has come as soon as the finger had left, before the click.
      if (!givesSound.current && !isSilent) onPress();
      // A key or a screen reader may press next, without a touch.
      givesSound.current = false;
    },
  };
}
