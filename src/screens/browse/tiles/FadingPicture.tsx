import type { ReactNode } from 'react';
import { useContext } from 'react';
import { isMobile } from '../../../platform/flags';
import { usePictureFailure } from '../../../ui/kit/images/usePictureFailure';
import { IsWatchedContext } from '../../../ui/kit/rows/IsWatchedContext';
import { PENDING_CLASS, revealPicture } from './revealPicture';

interface FadingPictureProps {
  readonly url: string;
  readonly className: string;
  /** Shown without an address, and for a picture that can't be had. */
  readonly fallback?: ReactNode;
}

/** Fades in when it has loaded, at no render. */
export function FadingPicture({ url, className, fallback }: FadingPictureProps) {
  const { onError, retry } = usePictureFailure(url);
  const isWatched = useContext(IsWatchedContext);
  if (!url) return fallback;
  if (retry) {
    return (
      <>
        {fallback}
        {retry}
      </>
    );
  }
  return (
    <img
      key={url}
      className={`${PENDING_CLASS} ${className}`}
      // A big screen mounts only the tiles that it is about to show, and wants their pictures ahead of the keys.
      loading={isMobile ? 'lazy' : undefined}
      decoding="async"
      draggable={false}
      alt=""
      src={url}
      onLoad={({ currentTarget }) => revealPicture(currentTarget, isWatched(currentTarget))}
      onError={onError}
    />
  );
}
