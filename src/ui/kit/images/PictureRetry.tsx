import { useEffect } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { failedPictures } from './FailedPictures';

export interface PictureRetryProps {
  readonly url: string;
  /** It is worth asking for the picture again. */
  onRetry(): void;
}

/** Belongs beside whatever stands in for a picture that has failed. Those that load cost nothing for it. */
export function PictureRetry({ url, onRetry }: PictureRetryProps) {
  const retry = useFunction(onRetry);
  useEffect(() => failedPictures.await(url, retry), [url, retry]);
  return null;
}
