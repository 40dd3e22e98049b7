import { mw } from '../../core/mw';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { Wall } from '../../ui/kit/rows/Wall';
import { PagoraComponentStackGrosso } from '../promotions/column/PagoraComponentStackGrosso';
import { getContentTop } from './CatalogueScreen';
import type { PageRowsProps } from './PageRows';

/** The column of banners and rows takes the whole screen, and moves the menu out of its way. */
export function PageRowsGrosso({ isBelowMenu, ...page }: PageRowsProps) {
  const { width, height } = useScreenInfo().size;
  if (isBelowMenu) {
    return <PagoraComponentStackGrosso {...page} showsMoreIndicator={mw.configuration.showMoreIndicatorOnVodEnabled} />;
  }
  const { banners, hasItems, restart, ...rows } = page;
  return <Wall {...rows} width={width} height={height - getContentTop(false)} />;
}
