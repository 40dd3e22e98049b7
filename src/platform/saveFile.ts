import { MINUTE_MS } from '../core/time';

/** Hands the viewer a file. See `isSavingFilesSupported`. */
export function saveFile(name: string, content: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = name;
  link.click();
  // Some browsers begin to read it only after the press.
  setTimeout(() => URL.revokeObjectURL(link.href), MINUTE_MS);
}
