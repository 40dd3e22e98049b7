import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { PagoraComponentStackPiccolo } from '../promotions/PagoraComponentStackPiccolo';
import type { HomeGridProps } from './HomeScreen';
import { HomeScreen } from './HomeScreen';

const HomeGrid = zorvanLazy<HomeGridProps>(async () => (await import('./HomeGrid')).HomeGrid, null);

export function HomeScreenPiccolo() {
  return <HomeScreen Form={PagoraComponentStackPiccolo} Grid={HomeGrid} />;
}
