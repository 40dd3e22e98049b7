import { useEffect, useRef, useState } from 'react';
import { PagePlace } from './column/PagePlace';
import { usePromotionalBannerSize } from './mobileBannerSizes';
import type { ComponentStackProps, PageBanner } from './usePageBanner';
import { LazyPromotionalBanner, usePageBanner } from './usePageBanner';

export function useBannerHeight(banner: PageBanner, emptyHeight = 0): number {
  const { height, overlap } = usePromotionalBannerSize(banner);
  return banner.numberOfItems > 0 ? height - overlap : emptyHeight;
}

interface BannerHeaderProps {
  readonly banner: PageBanner;
  readonly hasItems: boolean;
  /** Of an empty one. What stands below it begins there, and may not lie behind the screen's header. */
  readonly emptyHeight?: number;
}

/** A banner that scrolls along with what lies below it. */
export function BannerHeader({ banner, hasItems, emptyHeight }: BannerHeaderProps) {
  const view = useRef<HTMLDivElement>(null);
  const isInSight = useIsInSight(view);
  return (
    <div ref={view} style={{ position: 'relative', height: useBannerHeight(banner, emptyHeight) }}>
      <LazyPromotionalBanner
        {...banner}
        place={isInSight ? PagePlace.Banner : PagePlace.Rows}
        isRotationEnabled={hasItems}
        isPlayerFree
      />
    </div>
  );
}

/** For a page that is a grid. */
export function GridBanner({ banners }: Pick<ComponentStackProps, 'banners'>) {
  const banner = usePageBanner(banners);
  return banner && <BannerHeader banner={banner} hasItems />;
}

function useIsInSight(view: { readonly current: Element | null }): boolean {
  const [isInSight, setIsInSight] = useState(true);
  useEffect(() => {
    if (!view.current) return;
    const observer = new IntersectionObserver(([entry]) => setIsInSight(entry?.isIntersecting ?? true));
    observer.observe(view.current);
    return () => observer.disconnect();
  }, [view]);
  return isInSight;
}
