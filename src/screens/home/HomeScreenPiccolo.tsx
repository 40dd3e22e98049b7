import { PagoraComponentStackPiccolo } from '../promotions/PagoraComponentStackPiccolo';
import { HomeScreen } from './HomeScreen';

export function HomeScreenPiccolo() {
  return <HomeScreen Form={PagoraComponentStackPiccolo} />;
}
