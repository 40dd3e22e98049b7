import { useContext } from 'react';
import type { TilePreviewProps } from './TilePreviewContext';
import { TilePreviewContext } from './TilePreviewContext';
import { useAiring } from './useAiring';
import './focusedTile.css';

interface FocusedTileProps extends TilePreviewProps {
  readonly isOnNow: boolean;
}

/** Lies over the picture of the focused tile. */
export function FocusedTile({ media, contentLocation, isOnNow }: FocusedTileProps) {
  const Preview = useContext(TilePreviewContext);
  const { event, channel } = useAiring(media, isOnNow);
  if (!Preview) return null;
  return (
    <div className="tile-preview">
      <Preview media={event ?? channel ?? media} contentLocation={contentLocation} />
    </div>
  );
}
