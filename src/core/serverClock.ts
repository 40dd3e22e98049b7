let latest: { readonly serverMs: number; readonly tickMs: number } | undefined;

/** `date` is the header of an answer. One from a cache is older than what is known already. */
export function noteServerDate(date: string | null): void {
  const serverMs = Date.parse(date ?? '');
  if (serverMs > (latest ? serverNowMs() : 0)) latest = { serverMs, tickMs: performance.now() };
}

/** For what a viewer would like to bring forward. Until a server has told the time, it is that of the device. */
export function serverNowMs(): number {
  return latest ? latest.serverMs + performance.now() - latest.tickMs : Date.now();
}
