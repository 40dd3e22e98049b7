import type { Pages } from '../../core/pages';
import { SECOND_MS } from '../../core/time';
import { delay, startTimer } from '../../core/timers';
import type { DeveloperMode } from './developerMode';
import { ExtendedProfiler } from './ExtendedProfiler';

/** After a pause this long the page has loaded what the viewer sees of it. */
const SUMMARY_DELAY_MS = 10 * SECOND_MS;

/** Of one page. A batch is made of the rows that load at the same time. */
interface Load {
  rows: number;
  batches: number;
  loadingRows: number;
  cancelSummary: () => void;
}

type Batch = readonly [group: string, name: string];

interface RowContent<Item> {
  readonly dataFetcherFactory: () => Pages<Item>;
}

/** Tells developers how long the rows of the content service's pages take. A tag names the screen. */
export class PageProfiler extends ExtendedProfiler {
  private readonly loads = new Map<string, Load>();

  constructor(mode: DeveloperMode) {
    super(mode, 'pagoraComponentStackProfilerEnabled');
  }

  /** The rows that follow are those of another page. */
  begin(tag: string): void {
    this.loads.get(tag)?.cancelSummary();
    this.loads.set(tag, { rows: 0, batches: 0, loadingRows: 0, cancelSummary: () => {} });
    this.startSample(tag);
  }

  /** Answers the content of a row, whose first request is then measured. */
  watch<Item, Content extends RowContent<Item>>(tag: string, content: Content & RowContent<Item>): Content {
    const load = this.loads.get(tag);
    if (!load) return content;
    const row = `Row#${load.rows++}`;
    const measure = <Result>(request: Promise<Result>) => this.measure(request, tag, load, row);
    return { ...content, dataFetcherFactory: () => measureFirst(content.dataFetcherFactory(), measure) };
  }

  private async measure<Result>(request: Promise<Result>, tag: string, load: Load, row: string): Promise<Result> {
    const batch: Batch = [load.batches === 0 ? 'FirstBatchLoad' : 'BatchLoad', `Batch#${load.batches}`];
    load.cancelSummary();
    if (load.loadingRows++ === 0) this.makeEntry(tag, ...batch);
    this.makeEntry(tag, 'RowLoad', row);
    try {
      return await request;
    } finally {
      // The tag may have another page by now, with a row of the same name.
      if (this.loads.get(tag) === load) this.endRow(tag, load, batch, row);
    }
  }

  private endRow(tag: string, load: Load, batch: Batch, row: string): void {
    this.makeEntry(tag, 'RowLoad', row);
    if (--load.loadingRows === 0) this.endBatch(tag, load, batch);
    void this.measureMount(tag, row);
  }

  private endBatch(tag: string, load: Load, batch: Batch): void {
    this.makeEntry(tag, ...batch);
    load.batches++;
    load.cancelSummary = startTimer(SUMMARY_DELAY_MS, () => {
      this.summaryLatestSample(tag);
      this.summaryAllSamples(tag);
    });
  }

  /** Whatever the items make React draw is there when the next task begins. */
  private async measureMount(tag: string, row: string): Promise<void> {
    this.makeEntry(tag, 'FirstTileMount', row);
    await delay(0);
    this.makeEntry(tag, 'FirstTileMount', row);
  }
}

async function* measureFirst<Item>(
  pages: Pages<Item>,
  measure: <Result>(request: Promise<Result>) => Promise<Result>,
): Pages<Item> {
  const { value, done } = await measure(pages.next());
  if (done) return value;
  yield value;
  return yield* pages;
}
