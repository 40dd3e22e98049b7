/** What a page's own profiler answers. Indexes lead from one list to another. */
export interface ProfilerTrace {
  readonly resources: readonly string[];
  readonly frames: readonly {
    readonly name: string;
    /**
     * An index into `resources`. Without it the node gets an empty address.
     */
    readonly resourceId?: number;
    readonly line?: number;
    readonly column?: number;
  }[];
  /**
   * `frameId` is an index into `frames`, and `parentId` one into this same list. A stack without a
   * parent hangs below the root.
   */
  readonly stacks: readonly { readonly frameId: number; readonly parentId?: number }[];
  /**
   * Timestamps are in milliseconds. A sample without a stack counts as idle.
   */
  readonly samples: readonly { readonly timestamp: number; readonly stackId?: number }[];
}

const MICROSECONDS = 1000;
const ROOT = 1;
const IDLE = 2;

const nodeOf = (id: number, functionName: string, place = { url: '', lineNumber: -1, columnNumber: -1 }) => ({
  id,
  callFrame: { functionName, scriptId: '0', ...place },
  children: [] as number[],
});

/** In the form that a browser's developer tools open. */
export function toCpuProfile({ resources, frames, stacks, samples }: ProfilerTrace) {
  // Ids 1 and 2 belong to the root and the idle node, so stack 0 becomes node 3 and stack 1 node
  // 4.
  const idOf = (stackId: number | undefined, otherwise: number) =>
    stackId === undefined ? otherwise : stackId + IDLE + 1;
  const nodes = [nodeOf(ROOT, '(root)'), nodeOf(IDLE, '(idle)')];
  for (const [index, { frameId }] of stacks.entries()) {
    const { name = '', resourceId, line = 0, column = 0 } = frames[frameId] ?? {};
    const url = resourceId === undefined ? '' : (resources[resourceId] ?? '');
    // The trace counts from 1, and the tools from 0.
    nodes.push(nodeOf(idOf(index, ROOT), name, { url, lineNumber: line - 1, columnNumber: column - 1 }));
  }
  nodes[0]?.children.push(IDLE);
  // A second pass, so that a parent is found wherever it stands in the list. Nodes were pushed in
  // the order of their ids, so node 3 is at index 2.
  for (const [index, { parentId }] of stacks.entries()) {
    nodes[idOf(parentId, ROOT) - 1]?.children.push(idOf(index, ROOT));
  }

  // Rounding comes before subtracting, so the gaps add up exactly to the end time minus the start
  // time.
  const times = samples.map(({ timestamp }) => Math.round(timestamp * MICROSECONDS));
  return {
    nodes,
    startTime: times[0] ?? 0,
    endTime: times[times.length - 1] ?? 0,
    samples: samples.map(({ stackId }) => idOf(stackId, IDLE)),
    timeDeltas: times.map((time, index) => time - (times[index - 1] ?? time)),
  };
}
