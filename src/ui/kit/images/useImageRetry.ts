/*
 * Gives an image its source and load handlers, and gets a failed picture loaded again by changing
 * the address. The error handler counts the retry and sets a timer, which puts the new address
 * into state. A success or another picture stops the timer and resets the count, which is kept in
 * a ref because nothing drawn depends on it.
 */
import { useMemo, useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { randomBetween } from '../../../core/random';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyEffect } from '../../foundation/hooks/useLazyEffect';
import { useTimer } from '../../foundation/hooks/useTimer';

const TAG = 'useImageRetry';

export const defaultMaxImageRetries = 3;
export const defaultImageRetryPeriod = 1000;

interface ImageRetrySettings {
  readonly imageUri: string;
  readonly maxRetries?: number;
  /** In milliseconds. The n-th retry comes after n to n + 1 periods. */
  readonly retryPeriod?: number;
  readonly onLoadStart?: () => void;
  readonly onLoadSucceed?: () => void;
  readonly onLoadFailed?: () => void;
  readonly onMaxRetryExceeded?: () => void;
}

/** The props that make an image load its picture again after a failure. */
export function useImageRetry(settings: ImageRetrySettings) {
  const { imageUri, maxRetries = defaultMaxImageRetries, retryPeriod = defaultImageRetryPeriod } = settings;
  // `of` is the picture that the retry address was made for.
  const [retry, setRetry] = useState<{ readonly of: string; readonly uri: string }>();
  const retryCount = useRef(0);
  const { setTimer, clearTimer } = useTimer();

  function stopRetrying(): void {
    clearTimer();
    retryCount.current = 0;
  }

  // Without the reset, a new picture would inherit the count of the former one and get fewer
  // retries.
  useLazyEffect(() => {
    stopRetrying();
    setRetry(undefined);
    settings.onLoadStart?.();
  }, [imageUri]);

  const onLoad = useFunction(() => {
    Log.info(TAG, `Successfuly loaded image ${imageUri} after ${retryCount.current + 1} attempts`);
    stopRetrying();
    settings.onLoadSucceed?.();
  });

  const onError = useFunction(() => {
    Log.warn(TAG, `Failed to load image ${imageUri}`);
    settings.onLoadFailed?.();
    // With a maximum of 3, the first three failures each schedule a retry and the fourth ends
    // here; `onLoadFailed` has been called for all four.
    if (retryCount.current >= maxRetries) {
      Log.error(TAG, `Reached maximum number of retries to load image ${imageUri} exceeded`);
      settings.onMaxRetryExceeded?.();
      return;
    }
    // For the second retry and a period of 1000, the delay is from 2000 to 3000 ms and the address
    // ends in `#2`.
    const count = ++retryCount.current;
    const delayMs = Math.floor(randomBetween(retryPeriod * count, retryPeriod * (count + 1)));
    Log.info(TAG, `Scheduling ${count} retry to load image ${imageUri} after ${delayMs}ms`);
    // The fragment makes it a new address for the image, but not for the server.
    setTimer(() => setRetry({ of: imageUri, uri: `${imageUri}#${count}` }), delayMs);
  });

  // Compared while rendering, because the effect clears the state only after a render in which the
  // picture has already changed.
  const uri = retry?.of === imageUri ? retry.uri : imageUri;
  return useMemo(() => ({ source: { uri }, onLoad, onError }), [uri, onLoad, onError]);
}
