import artwork from '../../../../packages/brand/artwork.svg?raw';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { Drawing } from './Drawing';

const colorUpdater = new StylesUpdater(({ loginScreen }) => loginScreen.artwork);

/** Flat shapes in the styling's colour: nothing to fetch, and cheap to paint. */
export function BrandArtwork({ size }: { readonly size: number }) {
  return <Drawing svg={artwork} height={size} color={useStyles(colorUpdater)} />;
}
