import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ErrorBoundary } from '../../kit/ErrorBoundary';
import { zorvanLazy } from '../../kit/zorvanLazy';
import type { BackgroundLook } from './screenBackground';
import { useFrontBackground } from './screenBackground';

const BackgroundPainting = zorvanLazy(async () => (await import('./BackgroundPainting')).BackgroundPainting, null);

const lookUpdater = new StylesUpdater(
  ({ backgroundGradient }, { background }): BackgroundLook => ({ ...backgroundGradient, pictureUrl: background }),
);

/** Behind all screens: the gradient and the picture of the operator's styling, or what the screen in front has itself. */
export function AppBackground() {
  const styled = useStyles(lookUpdater);
  const own = useFrontBackground();
  const look = { ...styled, ...own };
  // The canvas has that colour already.
  if (look.start === styled.start && look.end === styled.start && !look.pictureUrl) return null;
  return (
    <ErrorBoundary key={Object.values(look).join()}>
      <BackgroundPainting {...look} />
    </ErrorBoundary>
  );
}
