import type { ComponentType } from 'react';
import { useEffect } from 'react';
import { Log } from '../../../core/log';
import { useForceUpdate } from '../../foundation/hooks/useForceUpdate';
import type { Drawing } from './drawings/Drawing';
import { startDrawings } from './drawings/startDrawings';
import type { IconType } from './IconType';

const drawings: { [Type in IconType]?: Drawing | ComponentType } = { ...startDrawings };

/** Fetches the drawings that the start does without. Never rejects: a missing icon must not take its screen away. */
export async function preloadIcons(): Promise<void> {
  try {
    const { laterDrawings } = await import('./drawings/laterDrawings');
    Object.assign(drawings, laterDrawings);
  } catch (error) {
    Log.error('Icon', 'The drawings could not be loaded', error);
  }
}

/** Nothing until the drawing's chunk has arrived. */
export function useDrawing(type: IconType): Drawing | ComponentType | undefined {
  const { forceUpdate } = useForceUpdate();
  const drawing = drawings[type];
  useEffect(() => {
    if (!drawing) void preloadIcons().then(forceUpdate);
  }, [drawing, forceUpdate]);
  return drawing;
}
