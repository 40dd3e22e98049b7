import { platform } from '../../../platform/flags';

/** For lists with an entry for each value of `BuildPlatform`. */
export function findOwnEntry<Entry extends { readonly platform?: string }>(
  entries: readonly Entry[] = [],
): Entry | undefined {
  return entries.find((entry) => entry.platform === platform);
}
