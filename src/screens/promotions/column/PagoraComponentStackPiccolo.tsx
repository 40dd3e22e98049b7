import { dimensions } from '../../../ui/foundation/dimensions';
import { SwimlaneStack } from '../../../ui/kit/rows/SwimlaneStack';
import { BehindHeader } from '../../pages/stack/BehindHeader';
import { BannerHeader, useBannerHeight } from '../BannerHeader';
import { BareNotice } from '../BareNotice';
import type { ComponentStackProps, PageBanner } from '../usePageBanner';
import { usePageBanner } from '../usePageBanner';

const { height: headerHeight } = dimensions.screen.header;

/** A page on a touch screen: its banner scrolls along with its rows, and all of it behind the screen's header. */
export function PagoraComponentStackPiccolo({ banners, hasItems, restart, ...props }: ComponentStackProps) {
  const banner = usePageBanner(banners);
  return (
    <BehindHeader>
      {banner ? (
        <StackWithBanner {...props} hasItems={hasItems} restart={restart} banner={banner} />
      ) : (
        <SwimlaneStack {...props} header={<div style={{ height: headerHeight }} />} headerHeight={headerHeight} />
      )}
    </BehindHeader>
  );
}

interface StackWithBannerProps extends Omit<ComponentStackProps, 'banners'> {
  readonly banner: PageBanner;
}

function StackWithBanner({ banner, hasItems, restart, ...props }: StackWithBannerProps) {
  const header = (
    <>
      <BannerHeader banner={banner} hasItems={hasItems} emptyHeight={headerHeight} />
      <BareNotice rows={props.rows} restart={restart} banner={banner} height={`calc(100% - ${headerHeight}px)`} />
    </>
  );
  return <SwimlaneStack {...props} header={header} headerHeight={useBannerHeight(banner, headerHeight)} />;
}
