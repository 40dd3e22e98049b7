import type { ComponentType } from 'react';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { loadOpenMedia } from '../tiles/loadOpenMedia';
import type { TileMarksProps } from './TileIcons';

/** Asking for a chunk would hold up the frame of the first row. */
const LOAD_AFTER_MS = SECOND_MS;

async function loadPart<Props extends object>(
  choose: (chunk: typeof import('./TileIcons')) => ComponentType<Props>,
): Promise<ComponentType<Props>> {
  await delay(LOAD_AFTER_MS);
  try {
    // The first press on a tile must not wait for its code either.
    const [chunk] = await Promise.all([import('./TileIcons'), loadOpenMedia(), loadAllTexts()]);
    return choose(chunk);
  } catch (error) {
    Log.warn('TileIcons', 'Tiles stay without their tags and icons', error);
    return () => null;
  }
}

/** Tiles that are on the screen already show them without moving. */
export const TileMarks = zorvanLazy<TileMarksProps>(() => loadPart((chunk) => chunk.TileMarks), null);

export const MediaTags = zorvanLazy<Pick<TileMarksProps, 'media'>>(() => loadPart((chunk) => chunk.MediaTags), null);
