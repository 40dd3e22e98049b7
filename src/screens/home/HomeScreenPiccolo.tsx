import { SwimlaneStack } from '../browse/swimlane/SwimlaneStack';
import { HomeScreen } from './HomeScreen';

export function HomeScreenPiccolo() {
  return <HomeScreen Form={SwimlaneStack} />;
}
