import { memo } from 'react';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PictureType } from '../../../model/pictures/Picture';
import { isDesktopBrowser } from '../../../platform/flags';
import { PlayerViews } from '../../../playback/PlayerViews';
import { ContentLocation } from '../../../playback/playerEvents';
import { ErrorBoundary } from '../../../ui/kit/ErrorBoundary';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { getPosterUrl } from '../../browse/tiles/pictures';
import type { MediaPreviewProps } from '../../player/preview/MediaPreview';
import { Backdrop, backdropSize } from './Backdrop';
import { BannerDetails } from './BannerDetails';
import { useMediaFacts } from './useMediaFacts';
import './banner.css';

/** A start draws this banner beside its first row, which needs the television's processor more than a preview does. */
const PREVIEW_AFTER_MS = SECOND_MS;

const LaterPreview = zorvanLazy<MediaPreviewProps>(async () => {
  await delay(PREVIEW_AFTER_MS);
  return (await import('../../player/preview/MediaPreview')).MediaPreview;
}, null);

interface DynamicBannerProps {
  readonly media: MediaObject;
  readonly isOnNow: boolean;
  readonly isPreviewEnabled?: boolean;
}

/** Tells about the focused item; for a channel, about what is on. */
export const DynamicBanner = memo(function DynamicBanner({ media, isOnNow, isPreviewEnabled }: DynamicBannerProps) {
  const facts = useMediaFacts(media, isOnNow);
  const { subject, channel } = facts;
  return (
    <>
      <Backdrop url={subject === channel ? '' : getPosterUrl(subject, PictureType.Background, backdropSize)}>
        {isPreviewEnabled && (
          <ErrorBoundary>
            <LaterPreview
              media={subject}
              playerView={PlayerViews.DynamicBanner}
              playbackEnabled
              startMuted={isDesktopBrowser}
              contentLocation={ContentLocation.PromotionalBanner}
            />
          </ErrorBoundary>
        )}
      </Backdrop>
      <BannerDetails facts={facts} testID="dynamic_banner" />
    </>
  );
});
