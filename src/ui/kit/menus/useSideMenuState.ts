import { useContext, useRef, useState } from 'react';
import { useChangeEffect } from '../../foundation/hooks/useChangeEffect';
import { useDebounce } from '../../foundation/hooks/useDebounce';
import { SideMenuState } from '../../foundation/navigation/SideMenuState';
import { ScreenCoveredContext } from '../../foundation/navigation/useIsScreenFocused';
import { useAnyModalVisible } from '../modal/useAnyModalVisible';

const EXPANSION_DELAY_MS = 1000;

/** Collapsed while the content has the focus, or will get it back from a dialog or a screen above. */
export function useSideMenuState(mouseEnabled: boolean, startsInContent: boolean) {
  const isCollapsedFirst = startsInContent && !mouseEnabled;
  const [state, setState] = useState(isCollapsedFirst ? SideMenuState.Collapsed : SideMenuState.Expanded);
  const isContentFocused = useRef(false);
  const isCovered = [useAnyModalVisible(), useContext(ScreenCoveredContext)].includes(true);

  // Asks again: a dialog can take the focus before this component has heard of the dialog.
  const expandLater = useDebounce(() => isCovered || setState(SideMenuState.Expanded), EXPANSION_DELAY_MS);
  const followFocus = (next: SideMenuState) => {
    if (mouseEnabled) return;
    expandLater.abort();
    setState(next);
  };

  useChangeEffect(() => {
    if (mouseEnabled) setState(SideMenuState.Expanded);
    else if (isContentFocused.current) followFocus(SideMenuState.Collapsed);
  }, [mouseEnabled]);
  // The focus may come back from a dialog to the top menu, which neither enters nor leaves the content.
  useChangeEffect(() => {
    if (!isCovered && !isContentFocused.current) void expandLater();
  }, [isCovered]);

  return {
    state,
    onMenuEnter: () => followFocus(SideMenuState.Expanded),
    onContentEnter() {
      isContentFocused.current = true;
      followFocus(SideMenuState.Collapsed);
    },
    onContentEscape() {
      isContentFocused.current = false;
      if (!mouseEnabled && !isCovered) void expandLater();
    },
  };
}
