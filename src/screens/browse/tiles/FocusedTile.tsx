import { useContext } from 'react';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TilePreviewContext } from './TilePreviewContext';
import { useAiring } from './useAiring';
import './focusedTile.css';

interface FocusedTileProps {
  readonly media: MediaObject;
  readonly isOnNow: boolean;
}

/** Lies over the picture of the focused tile. */
export function FocusedTile({ media, isOnNow }: FocusedTileProps) {
  const Preview = useContext(TilePreviewContext);
  const { event, channel } = useAiring(media, isOnNow);
  if (!Preview || !mw.configuration.isTilePlaybackEnabled) return null;
  return (
    <div className="tile-preview">
      <Preview media={event ?? channel ?? media} />
    </div>
  );
}
