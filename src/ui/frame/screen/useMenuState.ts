import { useContext, useLayoutEffect, useState } from 'react';
import { STBMenuState } from '../../foundation/navigation/STBMenuState';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { STBMenuContext } from '../../foundation/navigation/useSTBMenu';

/**
 * Has the top menu take that state while the screen is in front. Answers true while the screen must not be seen yet: a
 * menu that leaves, or takes, its place above the page moves the page with it.
 */
export function useMenuState(menuState: STBMenuState | undefined, mayWait: boolean): boolean {
  const menu = useContext(STBMenuContext);
  const { isScreenFocused } = useIsScreenFocused();
  const [isWaiting, setIsWaiting] = useState(false);

  // Before the frame is painted, in which the screen would show itself.
  useLayoutEffect(() => {
    if (!menu || menuState === undefined || !isScreenFocused) return setIsWaiting(false);
    const states = [menu.getMenuState(), menuState];
    const mustWait = mayWait && states[0] !== states[1] && states.includes(STBMenuState.Above);
    setIsWaiting(mustWait);
    let isLatest = true;
    const show = () => isLatest && setIsWaiting(false);
    menu.setMenuState(menuState).then(show, show);
    return () => {
      isLatest = false;
    };
  }, [menu, menuState, isScreenFocused, mayWait]);

  return isWaiting;
}
