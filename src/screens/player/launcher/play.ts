import type { PlayRequest } from '../../../ui/frame/PlayRequest';
import { launcherDialogs } from './launcherDialogs';
import { startPlayback } from './startPlayback';

export function play(request: PlayRequest): Promise<void> {
  return startPlayback(request, launcherDialogs);
}
