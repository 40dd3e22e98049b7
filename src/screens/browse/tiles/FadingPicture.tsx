import type { ReactNode, SyntheticEvent } from 'react';
import { useState } from 'react';
import { isMobile } from '../../../platform/flags';

interface FadingPictureProps {
  readonly url: string;
  readonly className: string;
  /** Shown without an address, and for a picture that can't be had. */
  readonly fallback?: ReactNode;
}

function reveal({ currentTarget }: SyntheticEvent<HTMLImageElement>): void {
  currentTarget.style.opacity = '1';
}

/** Fades in when it has loaded, at no render. */
export function FadingPicture({ url, className, fallback }: FadingPictureProps) {
  const [failedUrl, setFailedUrl] = useState<string>();
  if (!url || url === failedUrl) return fallback;
  return (
    <img
      key={url}
      className={`fading-picture ${className}`}
      // A big screen mounts only the tiles that it is about to show, and wants their pictures ahead of the keys.
      loading={isMobile ? 'lazy' : undefined}
      decoding="async"
      draggable={false}
      alt=""
      src={url}
      onLoad={reveal}
      onError={() => setFailedUrl(url)}
    />
  );
}
