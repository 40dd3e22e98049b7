import type { ReactNode } from 'react';
import { useContext, useState } from 'react';
import { isMobile } from '../../../platform/flags';
import { IsWatchedContext } from '../../../ui/kit/rows/IsWatchedContext';
import { PictureRetry } from '../info/laterTileIcons';
import { PENDING_CLASS, revealPicture } from './revealPicture';

interface FadingPictureProps {
  readonly url: string;
  readonly className: string;
  /** Shown without an address, and for a picture that can't be had. */
  readonly fallback?: ReactNode;
}

/** Fades in when it has loaded, at no render. */
export function FadingPicture({ url, className, fallback }: FadingPictureProps) {
  const [failedUrl, setFailedUrl] = useState<string>();
  const isWatched = useContext(IsWatchedContext);
  if (!url) return fallback;
  if (url === failedUrl) {
    return (
      <>
        {fallback}
        <PictureRetry url={url} onRetry={() => setFailedUrl(undefined)} />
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
      onError={() => setFailedUrl(url)}
    />
  );
}
