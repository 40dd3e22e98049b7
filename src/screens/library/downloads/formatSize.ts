const MEGABYTE = 1_000_000;

/** In the units of the device's own settings: "350 MB", "1.2 GB". */
export function formatSize(bytes: number): string {
  const megabytes = Math.round(bytes / MEGABYTE);
  return megabytes < 1000 ? `${megabytes} MB` : `${(megabytes / 1000).toFixed(1)} GB`;
}
