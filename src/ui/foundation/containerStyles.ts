import { createStyles } from './theme/createStyles';

const across = { position: 'absolute', left: 0, right: 0 } as const;

/** Over the full width of the parent, along one of its edges. */
export const { topHorizontalContainerStyle, bottomHorizontalContainerStyle } = createStyles({
  topHorizontalContainerStyle: { ...across, top: 0 },
  bottomHorizontalContainerStyle: { ...across, bottom: 0 },
});
