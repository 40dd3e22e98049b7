import type { ReactNode } from 'react';
import { useState } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import { ZorvanImage } from '../../kit/images/ZorvanImage';
import { zorvanExtra } from '../../kit/zorvanExtra';

const PictureRetry = zorvanExtra(async () => (await import('../../kit/images/PictureRetry')).PictureRetry);

interface Props {
  readonly url: string;
  readonly style: StyleProp;
  /** Shown while the picture can't be had. */
  readonly fallback: ReactNode;
}

export function OperatorPicture({ url, style, fallback }: Props) {
  const [failedUrl, setFailedUrl] = useState('');
  if (url !== failedUrl) return <ZorvanImage source={{ uri: url }} style={style} onError={() => setFailedUrl(url)} />;
  return (
    <>
      {fallback}
      <PictureRetry url={url} onRetry={() => setFailedUrl('')} />
    </>
  );
}
