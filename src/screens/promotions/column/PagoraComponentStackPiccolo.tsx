import type { CSSProperties, UIEvent } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { SwimlaneStack } from '../../../ui/kit/rows/SwimlaneStack';
import { BannerHeader, useBannerHeight } from '../BannerHeader';
import type { ComponentStackProps, PageBanner } from '../usePageBanner';
import { usePageBanner } from '../usePageBanner';

const { height: headerHeight } = dimensions.screen.header;
const behindHeader = { marginTop: -headerHeight, '--header': `${headerHeight}px` } as CSSProperties;

/** Only a picture may shine through the header. */
function markScrolled({ target, currentTarget }: UIEvent<HTMLElement>): void {
  const { scrollTop, parentElement } = target as HTMLElement;
  if (parentElement !== currentTarget) return;
  if (scrollTop > headerHeight / 2) currentTarget.dataset.scrolled = '';
  else delete currentTarget.dataset.scrolled;
}

/** A page on a touch screen: its banner scrolls along with its rows, and all of it behind the screen's header. */
export function PagoraComponentStackPiccolo({ banners, hasItems, ...props }: ComponentStackProps) {
  const banner = usePageBanner(banners);
  return (
    <div className="page-content" style={behindHeader} onScrollCapture={markScrolled}>
      {banner ? (
        <StackWithBanner {...props} hasItems={hasItems} banner={banner} />
      ) : (
        <SwimlaneStack {...props} header={<div style={{ height: headerHeight }} />} headerHeight={headerHeight} />
      )}
      <div className="page-head-shadow" />
    </div>
  );
}

interface StackWithBannerProps extends Omit<ComponentStackProps, 'banners'> {
  readonly banner: PageBanner;
}

function StackWithBanner({ banner, hasItems, ...props }: StackWithBannerProps) {
  const header = <BannerHeader banner={banner} hasItems={hasItems} />;
  return <SwimlaneStack {...props} header={header} headerHeight={useBannerHeight(banner)} />;
}
