import { MediaGrid } from '../catalogue/MediaGrid';
import { GridBanner } from '../promotions/BannerHeader';
import type { HomeGridProps } from './HomeScreen';

/** A home page that is one grid, on a touch screen. */
export function HomeGrid({ banners, ...grid }: HomeGridProps) {
  return <MediaGrid {...grid} top={0} header={banners.length > 0 && <GridBanner banners={banners} />} />;
}
