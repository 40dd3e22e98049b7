import type { ComponentType } from 'react';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import type { TileMarksProps } from './TileIcons';

/** Asking for a chunk would hold up the frame of the first row. */
const LOAD_AFTER_MS = SECOND_MS;

type Marks = Record<'TileTags' | 'TileBadges', ComponentType<TileMarksProps>>;

const drawNothing = () => null;

async function load(): Promise<Marks> {
  await delay(LOAD_AFTER_MS);
  try {
    const [chunk] = await Promise.all([import('./TileIcons'), loadAllTexts()]);
    return chunk;
  } catch (error) {
    Log.warn('TileIcons', 'Tiles stay without their tags and icons', error);
    return { TileTags: drawNothing, TileBadges: drawNothing };
  }
}

export const TileTags = zorvanLazy(async () => (await load()).TileTags, null);

export const TileBadges = zorvanLazy(async () => (await load()).TileBadges, null);
