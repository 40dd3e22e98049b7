import { Log } from '../../core/log';
import { useFunction } from '../foundation/hooks/useFunction';
import { useNavigation } from './navigation/useNavigation';
import type { LaunchRequest } from './PlayRequest';
import { ports } from './ports';

/** `ports.play` for the presses of one screen. */
export function usePlayerLauncher(): (request: LaunchRequest) => void {
  const navigation = useNavigation();
  return useFunction((request) => {
    ports.play({ navigation, ...request }).catch((error) => Log.error('PlayerLauncher', 'Could not start', error));
  });
}
