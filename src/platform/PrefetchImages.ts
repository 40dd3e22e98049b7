import { Log } from '../core/log';
import { platformServices } from './platformServices';

const TAG = 'PrefetchImages';

/** Addresses by key. */
export type FileAddresses = ReadonlyMap<string, string>;

/** Stands in for a file store where there is none: an image goes into the engine's own cache and keeps its address. */
export class PrefetchImages {
  /** Never rejects: an image that doesn't load is left out. */
  async downloadFiles(namespace: string, files: FileAddresses): Promise<FileAddresses> {
    const fetched = new Map<string, string>();
    await Promise.all(
      [...files].map(async ([key, url]) => {
        Log.debug(TAG, 'Fetching image', key, url);
        try {
          await platformServices.display.prefetchImage(url);
          Log.debug(TAG, 'Fetched image', key, url, namespace);
          fetched.set(key, url);
        } catch (error) {
          Log.error(TAG, 'Failed to fetch image', key, url, error);
        }
      }),
    );
    return fetched;
  }

  async readNamespaces(): Promise<ReadonlyMap<string, FileAddresses>> {
    return new Map();
  }

  async removeNamespaces(): Promise<string[]> {
    Log.warn(TAG, 'PrefetchImages storage does not support removing namespaces.');
    return [];
  }
}
