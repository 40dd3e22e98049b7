import { sha1Hex } from '../core/sha1';
import type { FileSystem } from './fileSystem';
import type { FileAddresses } from './PrefetchImages';
import { RemovePredicates } from './RemovePredicates';

/** Keeps downloaded files in one folder for each namespace. */
export class FilesStorage {
  constructor(
    private readonly files: FileSystem,
    private readonly root: string,
  ) {}

  /** Rejects when a file is missing, so that the caller tries the whole set again. */
  async downloadFiles(namespace: string, files: FileAddresses): Promise<FileAddresses> {
    const folder = `${this.root}/${toFolderName(namespace)}`;
    const locations = new Map<string, Promise<string>>();
    const download = (url: string) => {
      // Named by address: two sets that share a namespace must not overwrite each other's files.
      const location = locations.get(url) ?? this.files.download(url, `${folder}/${sha1Hex(url)}`);
      locations.set(url, location);
      return location;
    };
    return new Map(await Promise.all([...files].map(async ([key, url]) => [key, await download(url)] as const)));
  }

  async removeNamespaces(predicate: RemovePredicates, namespaces: readonly string[] = []): Promise<void> {
    const kept = predicate === RemovePredicates.Except ? namespaces.map(toFolderName) : [];
    const unwanted = (await this.files.listFolders(this.root)).filter((folder) => !kept.includes(folder));
    await Promise.all(unwanted.map((folder) => this.files.removeFolder(`${this.root}/${folder}`)));
  }
}

/** A namespace comes from outside, and must not lead out of the root. */
function toFolderName(namespace: string): string {
  return /^[\w-]{1,32}$/.test(namespace) ? namespace : sha1Hex(namespace);
}
