/*
 * Measures how the client's guide code copes with more and more channels: a full refresh, the
 * mapping of an answer, and look-ups in the stored guide. A page built for this puts the work on a
 * global guideWork, and each figure comes from calling it there on a slowed processor. Every
 * channel count gets its own operator and server, while the built page serves them all. The
 * figures are finally regrouped, so that the sizes of one figure stand together.
 */
import { join } from 'node:path';
import { startOperator } from '../../operator/startOperator';
import { answerDeployOverride, answerFiles, serve } from '../../scripts/applicationServer';
import type { Scenario } from '../Bench';
import { buildGuidePage } from '../builds';
import { percentile } from '../statistics';
import type { Tab } from '../Tab';
import type { Comparison } from '../table';
import { traceScripts } from '../traceTasks';

const CHANNEL_COUNTS = [30, 100, 300];
const REPEATS = 5;
const SLOWDOWN = 6;
/**
 * One frame at 60 Hz: 1000 / 60.
 */
const FRAME_MS = 16.7;
/** The many shorter ones only pass messages on, and would flatter the median. */
const SHORTEST_TASK_MS = 1;

export const guideData: Scenario = async (bench) => {
  const folder = join(bench.folder, 'guide');
  await buildGuidePage(folder);
  // One list of figures for each size. They are regrouped by position, so measure has to return
  // the same figures in the same order for each size. Three sizes of five figures become 15 rows:
  // the median task at 30, 100 and 300 channels, then the longest task at these, and so on.
  const bySize: Comparison[][] = [];
  for (const channelCount of CHANNEL_COUNTS) {
    const operator = await startOperator({ channelCount, hasHeroBannerAtHome: false });
    const server = await serve([answerDeployOverride(operator), answerFiles(folder)]);
    try {
      bySize.push(await bench.open(server.url, (tab) => measure(tab, channelCount)));
    } finally {
      await Promise.all([server.close(), operator.close()]);
    }
  }
  // Each figure at all sizes, then the next: that shows how it grows.
  return bySize[0]?.flatMap((_, figure) => bySize.flatMap((figures) => figures[figure] ?? [])) ?? [];
};

async function measure(tab: Tab, channelCount: number): Promise<Comparison[]> {
  // Until the page's script has run, the name guideWork doesn't exist and the calls below would
  // throw.
  await tab.page.waitForFunction(() => 'guideWork' in globalThis);
  await tab.page.evaluate(() => guideWork.signIn());
  // Only after the sign-in, which is not measured and needn't take six times as long.
  await tab.slowProcessor(SLOWDOWN);
  // The refresh comes first: on a television, too, its code has hardly run before.
  const figures = [
    ...(await measureRefresh(tab)),
    await measureMapping(tab),
    await measureLookUp(tab, 'one channel now', { channelCount: 1, hours: 0.25, times: 2000 }),
    await measureLookUp(tab, 'all channels, 3 h', { channelCount, hours: 3, times: 50 }),
  ];
  return figures.map((figure) => ({ ...figure, scenario: `9 ${channelCount} channels, 6x: ${figure.scenario}` }));
}

/**
 * Takes the samples strictly in turn. Side by side they would share the page's thread and count
 * each other's work.
 */
async function repeat<Sample>(sample: () => Promise<Sample>): Promise<Sample[]> {
  const samples: Sample[] = [];
  while (samples.length < REPEATS) samples.push(await sample());
  return samples;
}

async function measureRefresh({ page }: Tab): Promise<Comparison[]> {
  const refreshes = await repeat(async () => {
    // Leaves the refresh everything to do again. It happens outside the trace, so forgetting costs
    // nothing in the figures.
    await page.evaluate(() => guideWork.forgetGuide());
    const tasksMs = await traceScripts(page, () => page.evaluate(() => guideWork.refreshFully()));
    // Of tasks of 0.2, 0.4, 3, 5 and 9 ms the last three remain, and the median is 5 instead of 3.
    return tasksMs.filter((ms) => ms >= SHORTEST_TASK_MS);
  });
  // Each refresh yields one number, so the client has as many as there were repeats. The 100th
  // percentile is the longest task.
  const compare = (scenario: string, percent: number) => {
    const client = refreshes.map((tasksMs) => percentile(tasksMs, percent));
    return { scenario, unit: 'ms', client, peerName: 'a frame', peer: [FRAME_MS], target: 1 };
  };
  return [compare('full refresh, median task', 50), compare('full refresh, longest task', 100)];
}

/** By the time that the thread works, which leaves out the pauses between slices. */
async function measureMapping(tab: Tab): Promise<Comparison> {
  const { page } = tab;
  // Fetched once and outside the timing, so the network has no part in the figures.
  const eventCount = await page.evaluate(() => guideWork.fetchAnswer());
  const map = async () => {
    // Mapping that drops events would look faster, so a differing count ends the measurement.
    if ((await page.evaluate(() => guideWork.mapAnswer())) !== eventCount) throw new Error('Mapping lost events');
  };
  // 30,000 events in 150 ms make 200,000 a second. Here more is better, unlike in the other
  // figures.
  const perSecond = async (act: () => Promise<void>) => (eventCount * 1000) / (await tab.measureTaskMs(act));
  const peer = await repeat(() => perSecond(() => page.evaluate(() => guideWork.parseAnswer())));
  const client = await repeat(() => perSecond(map));
  return { scenario: `mapping ${eventCount} events`, unit: 'events/s', client, peerName: 'JSON.parse', peer };
}

async function measureLookUp(
  tab: Tab,
  what: string,
  plan: { readonly channelCount: number; readonly hours: number; readonly times: number },
): Promise<Comparison> {
  // Fewer than the channels: some tell nothing of what they air.
  const filledCount = await tab.page.evaluate(async ({ channelCount, hours }) => {
    // The plain list has to be filled before it can be searched. What it finds is the count that
    // both ways must then reach.
    await guideWork.fillList();
    return guideWork.searchList(channelCount, hours);
  }, plan);
  // With nothing to find, the comparison of counts below would hold for a look-up that finds
  // nothing at all.
  if (filledCount === 0) throw new Error('No channel has events');
  const microsecondsOf = async (way: 'lookUp' | 'searchList') => {
    // The loop runs inside the page, so a single call from here is spread over all repetitions. 40
    // ms for 2000 look-ups make 20 µs each.
    const taskMs = await tab.measureTaskMs(() =>
      tab.page.evaluate(
        async ({ way, channelCount, hours, times, filledCount }) => {
          for (let time = 0; time < times; time++) {
            if ((await guideWork[way](channelCount, hours)) !== filledCount)
              throw new Error('Channels lost their events');
          }
        },
        { ...plan, way, filledCount },
      ),
    );
    return (taskMs * 1000) / plan.times;
  };
  const client = await repeat(() => microsecondsOf('lookUp'));
  const peer = await repeat(() => microsecondsOf('searchList'));
  return { scenario: `lookup of ${what}`, unit: 'µs', client, peerName: 'a plain list', peer };
}
