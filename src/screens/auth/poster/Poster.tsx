import { useState } from 'react';
import type { Fields } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useScreenOrientation } from '../../../ui/foundation/hooks/useScreenOrientation';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanImage } from '../../../ui/kit/images/ZorvanImage';
import { findPosterUrl } from './findPosterUrl';

const styles = createStyles({
  half: { flex: 1 },
  fitted: { ...defaultStyles.fill, objectFit: 'contain' },
});

/** That for this device, as it is held now. Empty for one that can't be loaded. */
export function usePoster(images: readonly Fields[] = []) {
  const { isLandscape } = useScreenOrientation('Poster');
  const found = findPosterUrl(images, isLandscape);
  const [failedUrl, setFailedUrl] = useState('');
  const url = found === failedUrl ? '' : found;
  return { url, onError: () => setFailedUrl(url) };
}

/** What the operator has for a sign-in without a form. Nothing until it is known. */
export function useLoginPoster() {
  const { data: page } = useAsyncRequest(() => mw.cms.getExternalLoginPage());
  return usePoster(page?.images);
}

interface PosterProps extends ReturnType<typeof usePoster> {
  readonly style?: StyleProp;
}

export function Poster({ url, onError, style }: PosterProps) {
  if (!url) return null;
  return <ZorvanImage testID="login_poster" source={{ uri: url }} onError={onError} style={style} />;
}

/** The whole picture, beside the rest of a page. Without one the rest has all of the room. */
export function PosterHalf(poster: PosterProps) {
  if (!poster.url) return null;
  return (
    <View style={styles.half}>
      <Poster {...poster} style={styles.fitted} />
    </View>
  );
}
