import { dimensions } from './dimensions';
import { createStyles } from './theme/createStyles';

const across = { position: 'absolute', left: 0, right: 0 } as const;

/** Over the full width of the parent, along one of its edges. */
export const { topHorizontalContainerStyle, bottomHorizontalContainerStyle } = createStyles({
  topHorizontalContainerStyle: { ...across, top: 0 },
  bottomHorizontalContainerStyle: { ...across, bottom: 0 },
});

export const navigationBarHeight = dimensions.screen.header.height;

/** On both sides of a header that lies over its page. */
export const customHeaderLeftMargin = dimensions.screen.container.paddingHorizontal;
