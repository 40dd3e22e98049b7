import type { Page } from 'playwright-core';

interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** Microseconds in which the thread had a processor. */
  readonly tdur?: number;
  readonly args?: { readonly name?: string };
}

/**
 * What each task of the page's thread cost during `act`, in milliseconds: a key may have to wait that long.
 * It is the thread's own time, which includes the slowing of the processor but not the turns of other programs.
 */
export async function traceTasks(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const browser = page.context().browser();
  if (!browser) throw new Error('The page has no browser to trace');
  await browser.startTracing(page, { categories: ['toplevel'] });
  let trace: Buffer;
  try {
    await act();
  } finally {
    trace = await browser.stopTracing();
  }
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(trace.toString());
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;
  const pageThreads = new Set(traceEvents.filter(({ args }) => args?.name === 'CrRendererMain').map(threadOf));
  const tasksMs = traceEvents
    .filter((event) => event.name === 'ThreadControllerImpl::RunTask' && pageThreads.has(threadOf(event)))
    .flatMap(({ tdur }) => (tdur === undefined ? [] : tdur / 1000));
  if (tasksMs.length === 0) throw new Error('The trace shows no task of the page');
  return tasksMs;
}
