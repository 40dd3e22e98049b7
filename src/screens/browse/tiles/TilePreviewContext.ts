import type { ComponentType } from 'react';
import { createContext } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';

export interface TilePreviewProps {
  readonly media: MediaObject;
  readonly contentLocation: string;
}

/** Plays an item over its focused tile. Pages of rows have it. */
export const TilePreviewContext = createContext<ComponentType<TilePreviewProps> | undefined>(undefined);
