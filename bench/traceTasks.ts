import type { Page } from 'playwright-core';

export interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** Microseconds of the thread's own clock. */
  readonly tts?: number;
  /** Microseconds in which the thread had a processor. */
  readonly tdur?: number;
  readonly args?: { readonly name?: string };
}

const TASK = 'ThreadControllerImpl::RunTask';
const SCRIPTS = new Set(['EvaluateScript', 'FunctionCall', 'RunMicrotasks']);
const GARBAGE_COLLECTIONS = new Set(['MajorGC', 'MinorGC', 'V8.GCIncrementalMarking']);

/**
 * What each task of the page's thread cost during `act`, in milliseconds: a key may have to wait that long.
 * It is the thread's own time, which includes the slowing of the processor but not the turns of other programs.
 */
export async function traceTasks(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const events = await trace(page, ['toplevel'], act);
  return assertTraced(events.flatMap(({ name, tdur }) => (name === TASK && tdur !== undefined ? tdur / 1000 : [])));
}

/** The same for what the page's own scripts take of each task. */
export async function traceScripts(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const events = await trace(page, ['toplevel', 'devtools.timeline', 'v8', 'v8.execute'], act);
  // The browser may keep a second page at hand, with a clock of its own.
  const processes = new Set(events.map(({ pid }) => pid));
  return assertTraced([...processes].flatMap((process) => sumScripts(events.filter(({ pid }) => pid === process))));
}

/** Leaves out what the browser does by itself: it hands over an answer, and collects garbage in the middle of a script. */
export function sumScripts(events: readonly TraceEvent[]): number[] {
  const sums: number[] = [];
  let scriptEnd = 0;
  const add = (microseconds: number) => sums.push((sums.pop() ?? 0) + microseconds / 1000);
  // What begins at the same time is ordered from the outside in.
  for (const { name, tts = 0, tdur = 0 } of events.toSorted(
    (one, other) => (one.tts ?? 0) - (other.tts ?? 0) || (other.tdur ?? 0) - (one.tdur ?? 0),
  )) {
    if (name === TASK) sums.push(0);
    else if (GARBAGE_COLLECTIONS.has(name) && tts < scriptEnd) add(-tdur);
    else if (SCRIPTS.has(name) && tts >= scriptEnd) {
      add(tdur);
      scriptEnd = tts + tdur;
    }
  }
  return sums;
}

function assertTraced(tasksMs: number[]): number[] {
  if (tasksMs.length === 0) throw new Error('The trace shows no task of the page');
  return tasksMs;
}

/** Answers the events of the page's thread. */
async function trace(page: Page, categories: string[], act: () => Promise<unknown>): Promise<readonly TraceEvent[]> {
  const browser = page.context().browser();
  if (!browser) throw new Error('The page has no browser to trace');
  await browser.startTracing(page, { categories });
  let buffer: Buffer;
  try {
    await act();
  } finally {
    buffer = await browser.stopTracing();
  }
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(buffer.toString());
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;
  const pageThreads = new Set(traceEvents.filter(({ args }) => args?.name === 'CrRendererMain').map(threadOf));
  return traceEvents.filter((event) => pageThreads.has(threadOf(event)));
}
