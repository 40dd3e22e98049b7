import type { SwimlanesProps } from '../browse/data/Swimlane';
import { SwimlaneStack } from '../browse/swimlane/SwimlaneStack';
import { HomeHeader } from './HomeHeader';
import { HomeScreen } from './HomeScreen';

export function HomeScreenPiccolo() {
  return <HomeScreen Form={PagoraComponentStackPiccolo} />;
}

function PagoraComponentStackPiccolo(props: SwimlanesProps) {
  return <SwimlaneStack header={<HomeHeader />} {...props} />;
}
