import type { ReactNode } from 'react';
import { useState } from 'react';
import type { Fields } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import { isBigScreen } from '../../../platform/flags';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { useScreenOrientation } from '../../../ui/foundation/hooks/useScreenOrientation';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanImage } from '../../../ui/kit/images/ZorvanImage';
import { AnimatedOpacity } from '../../../ui/kit/loading/AnimatedOpacity';
import { findPosterUrl } from './findPosterUrl';

const styles = createStyles({
  layer: { ...defaultStyles.fill, pointerEvents: 'none' },
  picture: isBigScreen
    ? { position: 'absolute', top: 0, end: 0, width: '60%' }
    : { position: 'absolute', top: 0, start: 0, height: '50%' },
});

/** That for this device, as it is held now. */
export function usePosterUrl(images: readonly Fields[] = []): string {
  const { isLandscape } = useScreenOrientation('Poster');
  return findPosterUrl(images, isLandscape);
}

/** What the operator has for a sign-in without a form. Nothing until it is known. */
export function useLoginPoster(): ReactNode {
  const { data: page } = useAsyncRequest(() => mw.cms.getExternalLoginPage());
  const url = usePosterUrl(page?.images);
  return url && <Poster url={url} />;
}

/** The operator's picture beside or above the text, towards which it fades into the background. */
export function Poster({ url }: { readonly url: string }) {
  const isRtl = useRtl();
  const [loadedUrl, setLoadedUrl] = useState('');
  const direction = isBigScreen ? (isRtl ? 'to right' : 'to left') : 'to bottom';
  const mask = { WebkitMaskImage: `linear-gradient(${direction}, black 30%, transparent)` };
  return (
    <AnimatedOpacity opacity={url === loadedUrl ? 1 : 0} style={styles.layer}>
      <ZorvanImage
        testID="login_poster"
        source={{ uri: url }}
        onLoad={() => setLoadedUrl(url)}
        style={[styles.picture, mask]}
      />
    </AnimatedOpacity>
  );
}
