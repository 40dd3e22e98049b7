import { isAndroid, isTVOS } from '../../../platform/flags';
import { dimensions, motion } from '../../foundation/dimensions';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { SideMenuState } from '../../foundation/navigation/SideMenuState';
import { createStyles } from '../../foundation/theme/createStyles';
import { listViewHorizontalSpace } from '../lists/ListView';

/** Extra width of the menu, which a negative margin gives back. */
export const sideMenuFocusOffset = isTVOS ? 1 : 0;

const { width } = dimensions.sideMenu;
const collapsedOffset = -(width + dimensions.mainMenu.marginHorizontal - listViewHorizontalSpace);
const collapsedOpacity = isTVOS ? 0.5 : 0;

const styles = createStyles({
  menu: {
    position: 'absolute',
    top: 0,
    start: 0,
    height: '100%',
    width: width + sideMenuFocusOffset,
    marginEnd: -sideMenuFocusOffset,
  },
  moving: {
    transitionProperty: 'transform, opacity',
    transitionDuration: `${isAndroid ? 0 : motion.regularMs}ms`,
    transitionTimingFunction: 'linear',
  },
});

export function useSideMenuAnimations(state: SideMenuState) {
  const sign = useRtlSign();
  const isExpanded = state === SideMenuState.Expanded;
  const shift = (offset: number) => ({ transform: `translateX(${sign * offset}px)` });
  return {
    animatedMenuStyle: [
      styles.menu,
      styles.moving,
      shift(isExpanded ? 0 : collapsedOffset),
      { opacity: isExpanded ? 1 : collapsedOpacity },
    ],
    animatedContentStyle: [styles.moving, shift(isExpanded ? width : 0)],
  };
}
