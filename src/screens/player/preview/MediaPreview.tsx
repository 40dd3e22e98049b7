import { memo, useEffect, useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { PlayerViews } from '../../../playback/PlayerViews';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useToggleAudioMute } from '../../../ui/foundation/mwHooks/useToggleAudioMute';
import { useFirstPause } from '../../../ui/kit/input/useFirstPause';
import { PlayerView } from '../PlayerView';
import { isPreviewSupported, Preview } from './Preview';
import { usePreviewPermission } from './usePreviewPermission';
import './preview.css';

export interface MediaPreviewProps {
  readonly media: MediaObject | undefined;
  /** A place of its own: no two elements may show the player in the same. */
  readonly playerView: PlayerViews;
  readonly playbackEnabled: boolean;
  /** Unless the viewer has chosen otherwise for all previews, by a `PreviewSoundButton`. */
  readonly startMuted: boolean;
  readonly contentLocation: string;
  onPlaybackStart?(): void;
  onPlaybackStop?(): void;
  /** After `onPlaybackStop`. It doesn't play again while the media stays. */
  onEndOfContent?(): void;
}

/**
 * Fills its parent with a moving preview once the keys have rested for a while, and is transparent until then and
 * afterwards. It never plays what parental control blocks, nor for a viewer who isn't there to see it.
 */
export const MediaPreview = memo(function MediaPreview(props: MediaPreviewProps) {
  const { media, playbackEnabled } = props;
  const isAllowed = usePreviewPermission(media);
  if (!isPreviewSupported(media) || !playbackEnabled || !isAllowed) return null;
  // The programme that follows on the same channel goes on playing.
  return <OnePreview key={isEvent(media) ? media.channelId : media.id} {...props} media={media} />;
});

function OnePreview(props: MediaPreviewProps & { readonly media: MediaObject }) {
  const { media, playerView, startMuted } = props;
  const { audioMuted, applyAudioMute } = useToggleAudioMute(startMuted);
  const [preview] = useState(() => new Preview(media, playerView));
  const [isPlaying, setIsPlaying] = useState(false);
  const getProps = useFunction(() => props);

  useEffect(() => {
    preview.on('started', () => {
      applyAudioMute().catch((error: unknown) => Log.error('MediaPreview', 'Failed to set the sound', error));
      setIsPlaying(true);
      getProps().onPlaybackStart?.();
    });
    preview.on('stopped', () => {
      setIsPlaying(false);
      getProps().onPlaybackStop?.();
    });
    preview.on('ended', () => getProps().onEndOfContent?.());
    return () => preview.dispose();
  }, [preview, getProps, applyAudioMute]);

  const start = useFunction(() => void preview.start({ mute: audioMuted, contentLocation: props.contentLocation }));
  // A start takes a television's script for long enough to hold up a key.
  useFirstPause(true, mw.configuration.autoPlaybackDelay, start);

  return (
    <div className={isPlaying ? 'preview preview-playing' : 'preview'}>
      <PlayerView viewId={playerView} />
    </div>
  );
}
