import type { ReactNode } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import { usePictureFailure } from '../../kit/images/usePictureFailure';
import { ZorvanImage } from '../../kit/images/ZorvanImage';

interface Props {
  readonly url: string;
  readonly style: StyleProp;
  /** Shown while the picture can't be had. */
  readonly fallback: ReactNode;
}

export function OperatorPicture({ url, style, fallback }: Props) {
  const { onError, retry } = usePictureFailure(url);
  if (!retry) return <ZorvanImage source={{ uri: url }} style={style} onError={onError} />;
  return (
    <>
      {fallback}
      {retry}
    </>
  );
}
