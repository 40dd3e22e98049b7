/** What happened between the arrival of a chunk of the guide and the next request for the guide. */
export interface ChunkWork {
  keys: number;
  parsed: EventCount;
  mapped: EventCount;
}

interface EventCount {
  all: number;
  mostInOneTask: number;
}

declare global {
  var chunkWork: ChunkWork[];
}

/**
 * Runs in the page before its own scripts, and notes in `chunkWork` each chunk of that many channels. It counts events
 * and takes no times: on a busy machine every task is long, but none gets more done.
 */
export function watchChunkWork(channelCount: number): void {
  globalThis.chunkWork = [];
  const countChannels = (url: string) => new URL(url, location.href).searchParams.get('stationIds')?.split(',').length;
  let work: ChunkWork | undefined;

  const inThisTask = new Map<EventCount, number>();
  function countEvent(count: EventCount): void {
    if (inThisTask.size === 0) setTimeout(() => inThisTask.clear());
    const soFar = (inThisTask.get(count) ?? 0) + 1;
    inThisTask.set(count, soFar);
    count.all++;
    count.mostInOneTask = Math.max(count.mostInOneTask, soFar);
  }

  /** An event is being mapped when its start is first read. */
  function watchEvent(event: { startTime: unknown }, { parsed, mapped }: ChunkWork): void {
    countEvent(parsed);
    const { startTime } = event;
    let wasRead = false;
    const get = () => {
      if (!wasRead) countEvent(mapped);
      wasRead = true;
      return startTime;
    };
    Object.defineProperty(event, 'startTime', { get });
  }

  const { parse } = JSON;
  JSON.parse = (text, reviver) => {
    const json = parse(text, reviver);
    if (work) for (const station of [json].flat()) for (const event of station?.events ?? []) watchEvent(event, work);
    return json;
  };

  const { text } = Response.prototype;
  Response.prototype.text = async function (this: Response) {
    const body = await text.call(this);
    if (countChannels(this.url) === channelCount) {
      work = { keys: 0, parsed: { all: 0, mostInOneTask: 0 }, mapped: { all: 0, mostInOneTask: 0 } };
    }
    return body;
  };

  const send = fetch;
  globalThis.fetch = (url, request) => {
    if (work && countChannels(String(url))) {
      chunkWork.push(work);
      work = undefined;
    }
    return send(url, request);
  };

  addEventListener('keydown', () => work && work.keys++, true);
}
