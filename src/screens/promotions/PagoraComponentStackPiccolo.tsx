import { useEffect, useRef, useState } from 'react';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { SwimlaneStack } from '../../ui/kit/rows/SwimlaneStack';
import { usePromotionalBannerSize } from './mobileBannerSizes';
import { PagePlace } from './PagePlace';
import type { ComponentStackProps, PageBanner } from './usePageBanner';
import { LazyPromotionalBanner, usePageBanner } from './usePageBanner';

/** A page on a touch screen: its banner scrolls along with its rows. */
export function PagoraComponentStackPiccolo({ banners, hasItems, ...props }: ComponentStackProps) {
  const banner = usePageBanner(banners);
  if (!banner) return <SwimlaneStack {...props} />;
  return <StackWithBanner {...props} hasItems={hasItems} banner={banner} />;
}

interface StackWithBannerProps extends Omit<ComponentStackProps, 'banners'> {
  readonly banner: PageBanner;
}

function StackWithBanner({ banner, hasItems, ...props }: StackWithBannerProps) {
  const size = usePromotionalBannerSize(banner);
  const height = banner.numberOfItems > 0 ? size.height - size.overlap : 0;
  const view = useRef<HTMLDivElement>(null);
  const isInSight = useIsInSight(view);
  const header = (
    <div ref={view} style={{ height }}>
      <ErrorBoundary>
        <LazyPromotionalBanner
          {...banner}
          place={isInSight ? PagePlace.Banner : PagePlace.Rows}
          isRotationEnabled={hasItems}
          isPlayerFree
        />
      </ErrorBoundary>
    </div>
  );
  return <SwimlaneStack {...props} header={header} headerHeight={height} />;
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
