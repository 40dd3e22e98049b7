import type { Size } from '../../../model/pictures/Picture';
import { isDesktopBrowser } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { PromotionalBannerMode } from '../../pages/banners/PromotionalBannerMode';
import { calculateBigScreenItemHeight } from '../bigScreenItemHeight';
import { PagePlace } from './PagePlace';

const { animatedSwimlane, mainMenu, margins, screen } = dimensions;

/** How far the rows reach over the bottom of a banner that isn't a hero banner: the title, and the edge of the items. */
const OVERLAP = animatedSwimlane.headerDefaultHeight + 25;

/** A dynamic banner leaves room for a row of posters and the title of the next. */
const DYNAMIC_BANNER_HEIGHT = 492;

export interface ColumnPage {
  /** The hero banner or the hotspot. */
  readonly banner?: { readonly mode: PromotionalBannerMode; readonly numberOfItems: number };
  readonly hasDynamicBanner: boolean;
  readonly firstRowHeight: number;
  readonly screenSize: Size;
}

export interface ColumnLayout {
  readonly bannerTop: number;
  readonly rowsTop: number;
}

/** Banner and rows are one column, which slides up as the viewer goes down. */
export function layOutColumn(page: ColumnPage, place: PagePlace): ColumnLayout {
  const { banner, hasDynamicBanner, firstRowHeight, screenSize } = page;
  const overlap = banner?.mode === PromotionalBannerMode.Hero ? 0 : OVERLAP;
  const measure = (expanded: boolean) =>
    banner ? calculateBigScreenItemHeight({ ...banner, expanded, screenSize }) - overlap : 0;
  if (banner && place === PagePlace.Banner) return { bannerTop: 0, rowsTop: measure(true) };

  const height = measure(false);
  // A collapsed banner still has the elements of the expanded one below it, though they can't be seen.
  const outOfSight = -measure(true) - overlap;
  if (hasDynamicBanner) return { bannerTop: outOfSight, rowsTop: DYNAMIC_BANNER_HEIGHT };
  if (place === PagePlace.Rows) {
    return {
      bannerTop: outOfSight,
      // There the menu stays. Elsewhere two rows of posters have room, and the first title's line begins above its letters.
      rowsTop: isDesktopBrowser ? mainMenu.height + margins.large : screen.container.paddingTop - margins.small,
    };
  }
  const rowsTop = banner ? Math.min(height, screenSize.height - firstRowHeight) : mainMenu.height;
  return { bannerTop: rowsTop - height, rowsTop };
}
