import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { MINUTE_MS } from '../core/time';
import { waitAtMost } from '../core/timers';
import { PrefetchImages } from '../platform/PrefetchImages';
import { platformServices } from '../platform/platformServices';
import { RemovePredicates } from '../platform/RemovePredicates';
import type { Styling } from './Styling';

/** The same styling, with its images where they can be drawn from at once. */
export async function downloadImages(styling: Styling): Promise<Styling> {
  const store = await openStore();
  const download = store.downloadFiles(styling.revision, new Map(Object.entries(styling.images)));
  // The next refresh is scheduled only when this one has ended.
  const images = await waitAtMost(MINUTE_MS, download);
  if (!images) throw new MWError(MWErrorType.HttpTimeout, 'The images of the styling did not arrive');
  return { ...styling, images: Object.fromEntries(images) };
}

export async function removeImagesExcept(revision: string | undefined): Promise<void> {
  const store = await openStore();
  if (revision === undefined) await store.removeNamespaces(RemovePredicates.All);
  else await store.removeNamespaces(RemovePredicates.Except, [revision]);
}

async function openStore() {
  const { files } = platformServices;
  if (!files) return new PrefetchImages();
  const { FilesStorage } = await import('../platform/FilesStorage');
  return new FilesStorage(files, 'styling');
}
