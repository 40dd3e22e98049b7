import { PagoraComponentStackGrosso } from '../promotions/PagoraComponentStackGrosso';
import { HomeScreen } from './HomeScreen';

export function HomeScreenGrosso() {
  return <HomeScreen Form={PagoraComponentStackGrosso} />;
}
