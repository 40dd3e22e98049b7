import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../ui/foundation/navigation/bottomSpace';
import { SwimlaneStack } from '../../ui/kit/rows/SwimlaneStack';
import { BannerHeader, useBannerHeight } from './BannerHeader';
import type { ComponentStackProps, PageBanner } from './usePageBanner';
import { usePageBanner } from './usePageBanner';

/** A page on a touch screen: its banner scrolls along with its rows. */
export function PagoraComponentStackPiccolo({ banners, hasItems, ...props }: ComponentStackProps) {
  const banner = usePageBanner(banners);
  const bottom = useExtraBottomHeight(useSafeAreaInsetsFixed().bottom);
  return (
    <>
      {banner ? <StackWithBanner {...props} hasItems={hasItems} banner={banner} /> : <SwimlaneStack {...props} />}
      <div className="page-shadow" style={{ bottom }} />
    </>
  );
}

interface StackWithBannerProps extends Omit<ComponentStackProps, 'banners'> {
  readonly banner: PageBanner;
}

function StackWithBanner({ banner, hasItems, ...props }: StackWithBannerProps) {
  const header = <BannerHeader banner={banner} hasItems={hasItems} />;
  return <SwimlaneStack {...props} header={header} headerHeight={useBannerHeight(banner)} />;
}
