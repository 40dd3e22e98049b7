import { platformServices } from './platformServices';

/** Nothing where the platform keeps none. */
export const loadLogFiles = async () => platformServices.loadLogFiles?.();

export async function removeLogs(): Promise<void> {
  const files = await loadLogFiles();
  await files?.remove(await files.getLogPaths());
}
