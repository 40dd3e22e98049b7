import { SwimlaneStack } from '../../ui/kit/rows/SwimlaneStack';
import { HomeScreen } from './HomeScreen';

export function HomeScreenPiccolo() {
  return <HomeScreen Form={SwimlaneStack} />;
}
