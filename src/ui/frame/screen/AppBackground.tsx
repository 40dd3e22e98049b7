import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ErrorBoundary } from '../../kit/ErrorBoundary';
import { zorvanLazy } from '../../kit/zorvanLazy';

const BackgroundPainting = zorvanLazy(async () => (await import('./BackgroundPainting')).BackgroundPainting, null);

const lookUpdater = new StylesUpdater(({ backgroundGradient }, { background }) => ({
  ...backgroundGradient,
  pictureUrl: background,
}));

/** The gradient and the picture of the operator's styling, behind all screens. One flat colour needs neither. */
export function AppBackground() {
  const look = useStyles(lookUpdater);
  if (look.start === look.end && !look.pictureUrl) return null;
  return (
    <ErrorBoundary>
      <BackgroundPainting {...look} />
    </ErrorBoundary>
  );
}
