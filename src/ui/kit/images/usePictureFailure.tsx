import { useState } from 'react';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { zorvanExtra } from '../zorvanExtra';

/** A picture that fails has its place filled, and asking for a chunk would hold up the frame of the first row. */
const PictureRetry = zorvanExtra(async () => {
  await delay(SECOND_MS);
  return (await import('./PictureRetry')).PictureRetry;
});

/** For a picture that something else stands in for while it can't be had. */
export function usePictureFailure(url: string) {
  const [failedUrl, setFailedUrl] = useState('');
  return {
    onError: () => setFailedUrl(url),
    /** Belongs beside the stand-in, and is there for as long as that is needed. */
    retry: url !== '' && url === failedUrl && <PictureRetry url={url} onRetry={() => setFailedUrl('')} />,
  };
}
