import type { Listener } from '../../../core/EventEmitter';
import type { Player } from '../../../playback/Player';
import type { PlayerEvents } from '../../../playback/playerEvents';
import { useEventListener } from '../hooks/useEventListener';

export const usePlayerEventListener: <Name extends keyof PlayerEvents>(
  name: Name,
  handler: Listener<PlayerEvents[Name]>,
  player: Player | null | undefined,
  active?: boolean,
) => void = useEventListener;
