import { useContext, useMemo } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { Insets } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { UIConfigurationContext } from '../../../ui/foundation/UIConfigurationContext';
import { swimlaneHeaderHeight } from '../../browse/tiles/tileDimensions';

const { defaultInsets } = dimensions.swimlane;

/** A row's bottom and the next one's top together make the space between rows. */
export function useDefaultSwimlaneInsets(): Insets {
  const { spaceBetweenComponents } = useContext(UIConfigurationContext);
  return useMemo(
    () => ({ ...defaultInsets, bottom: Math.max(0, spaceBetweenComponents - defaultInsets.top) }),
    [spaceBetweenComponents],
  );
}

export function useDefaultSwimlaneHeight(itemHeight: number, insets: Partial<Insets> = {}): number {
  const defaults = useDefaultSwimlaneInsets();
  const { top = defaults.top, bottom = defaults.bottom } = insets;
  return swimlaneHeaderHeight + itemHeight + top + bottom;
}
