import { useContext, useRef } from 'react';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { StackFocusContext } from '../../../ui/foundation/navigation/useIsStackFocused';
import { useSTBMenu } from '../../../ui/foundation/navigation/useSTBMenu';
import type { BannerColumn } from './useBannerColumn';

/** Shows the top of the page, and the first item of each row, to whoever has gone elsewhere by the menu. */
export function ReturnToTop({ wall, scroll, enterBanner }: Pick<BannerColumn, 'wall' | 'scroll' | 'enterBanner'>) {
  const isInFront = useContext(StackFocusContext);
  // Once this is drawn, the other tab has the focus.
  const isInMenu = useSTBMenu()?.isMenuFocused() === true;
  const hasLeftByMenu = useRef(false);
  useChangeEffect(() => {
    if (isInFront) {
      // After a click in the menu the screen gives the focus to the rows again, which had it last.
      if (hasLeftByMenu.current) void Promise.resolve().then(() => wall.current?.hasFocus && enterBanner());
      return;
    }
    hasLeftByMenu.current = isInMenu;
    if (!isInMenu) return;
    wall.current?.resetFocus();
    scroll.showBanner();
  }, [isInFront]);
  return null;
}
