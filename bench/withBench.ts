/*
 * Prepares a whole bench in a temporary folder: it builds client and peers, starts an operator, a
 * server for each build and a browser, and signs in to the client once. The layout read from the
 * client's home, together with the stream addresses, becomes the wall, which is written among the
 * files of the peers. What is started registers its own cleanup, and the cleanups run even if a
 * later step or `act` fails.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { Viewer } from '../e2e/viewer';
import { startOperator } from '../operator/startOperator';
import { streamUrl } from '../operator/streams/streamSource';
import { answerDeployOverride, answerFiles, serve } from '../scripts/applicationServer';
import { provideChromiumOrExit } from '../scripts/chromium';
import { Bench, urlOf } from './Bench';
import { buildClient, buildPeers } from './builds';
import { ZAPPED_CHANNELS } from './channels';
import { PROBE_SCRIPT } from './probe';
import { readWall } from './readWall';
import { Tab } from './Tab';
import type { Wall } from './wall';

/** Builds and starts everything, hands it to `act`, and leaves nothing behind. */
export async function withBench<Result>(act: (bench: Bench, browserVersion: string) => Promise<Result>) {
  const executablePath = provideChromiumOrExit({ prefersShell: false });
  // Newest first, since `unshift` puts each one in front: the browser closes before the servers,
  // and the folder goes last, when nothing is served from it any more.
  const cleanups: (() => Promise<void>)[] = [];
  const closeLater = <Thing extends { close(): Promise<void> }>(thing: Thing) => {
    cleanups.unshift(() => thing.close());
    return thing;
  };
  try {
    const folder = await mkdtemp(join(tmpdir(), 'bench-'));
    cleanups.unshift(() => rm(folder, { recursive: true }));
    const builds = { client: join(folder, 'client'), peers: join(folder, 'peers') };
    await buildClient(builds.client);
    await buildPeers(builds.peers);

    const operator = closeLater(await startOperator({ hasHeroBannerAtHome: false }));
    const client = closeLater(await serve([answerDeployOverride(operator), answerFiles(builds.client)]));
    const peers = closeLater(await serve([answerFiles(builds.peers)]));
    const browser = closeLater(await chromium.launch({ executablePath }));
    const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
    // Takes effect only in pages opened afterwards, so it has to come before the first tab.
    await context.addInitScript(PROBE_SCRIPT);

    const urls = { client: client.url, peers: peers.url };
    const layout = await Tab.use(context, urlOf('client', urls), async (tab) => {
      await new Viewer(tab.page, client.url, 'tv').signIn();
      await tab.take('moves');
      await tab.settle();
      return readWall(tab);
    });
    const streams = ZAPPED_CHANNELS.map(({ uid }) =>
      streamUrl(operator.url, { kind: 'live', id: uid, isRadio: false }, 'hls'),
    );
    const wall: Wall = { ...layout, streams };
    // Can't be part of building the peers: the layout comes from the running client, and the
    // streams need the operator's address.
    await writeFile(join(builds.peers, 'wall.json'), JSON.stringify(wall));

    return await act(new Bench(context, urls, builds, wall, folder, operator.deployOverride), browser.version());
  } finally {
    for (const cleanup of cleanups) await cleanup();
  }
}
