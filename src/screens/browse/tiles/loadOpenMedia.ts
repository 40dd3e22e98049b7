import type { openMedia } from './openMedia';

let loaded: typeof openMedia | undefined;

/** Asked for ahead, once tiles show all that they have. */
export async function loadOpenMedia(): Promise<typeof openMedia> {
  loaded ??= (await import('./openMedia')).openMedia;
  return loaded;
}

/** For a press: even for code that is there, a browser answers an import only after other tasks. */
export function findOpenMedia(): typeof openMedia | undefined {
  return loaded;
}
