/** The application's own folder on a device that has one. Paths are relative to it, with "/" between names. */
export interface FileSystem {
  /** Makes the folders that the path lacks, and answers the file's location, usable as an image source. */
  download(url: string, path: string): Promise<string>;
  /** Names only; none for a folder that doesn't exist. */
  listFolders(path: string): Promise<string[]>;
  removeFolder(path: string): Promise<void>;
}
