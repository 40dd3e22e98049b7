import { withAllTexts } from '../../i18n/translationLoader';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { PagoraComponentStackPiccolo } from '../promotions/column/PagoraComponentStackPiccolo';
import type { HomeGridProps } from './HomeScreen';
import { HomeScreen } from './HomeScreen';

const HomeGrid = zorvanLazy<HomeGridProps>(async () => (await withAllTexts(import('./HomeGrid'))).HomeGrid, null);

export function HomeScreenPiccolo() {
  return <HomeScreen Form={PagoraComponentStackPiccolo} Grid={HomeGrid} />;
}
