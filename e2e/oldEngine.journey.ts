import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { BUILD_FOLDER } from '../scripts/applicationServer';
import { checkOldEngineSyntax } from '../scripts/oldEngineSyntax';
import { expect, test } from './journey';

/** What came after Chromium 68, by its owner. */
const NEWER_BUILT_INS = {
  window: `globalThis queueMicrotask structuredClone reportError WeakRef FinalizationRegistry AggregateError Iterator
    scheduler navigation CompressionStream DecompressionStream TextDecoderStream TextEncoderStream`,
  Object: 'fromEntries hasOwn groupBy',
  Array: 'fromAsync',
  'Array.prototype': 'flat flatMap at findLast findLastIndex toReversed toSorted toSpliced with',
  'Uint8Array.__proto__.prototype': 'at findLast findLastIndex toReversed toSorted with',
  Uint8Array: 'fromBase64 fromHex',
  'Uint8Array.prototype': 'toBase64 toHex',
  'String.prototype': 'at matchAll replaceAll isWellFormed toWellFormed',
  'Symbol.prototype': 'description',
  Promise: 'allSettled any withResolvers try',
  Map: 'groupBy',
  'Map.prototype': 'getOrInsert getOrInsertComputed',
  'Set.prototype': 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
  'Iterator.prototype': 'map filter take drop flatMap reduce toArray forEach some every find',
  Intl: 'RelativeTimeFormat ListFormat Locale DisplayNames Segmenter supportedValuesOf',
  URL: 'canParse parse',
  AbortSignal: 'abort any timeout',
  'Crypto.prototype': 'randomUUID',
  'Blob.prototype': 'text arrayBuffer stream',
  'Element.prototype': 'replaceChildren toggleAttribute getAnimations checkVisibility moveBefore',
  'Document.prototype': 'adoptedStyleSheets startViewTransition timeline',
  'IDBTransaction.prototype': 'commit',
  'HTMLImageElement.prototype': 'loading fetchPriority',
  'HTMLVideoElement.prototype': 'requestVideoFrameCallback cancelVideoFrameCallback requestPictureInPicture',
  'SourceBuffer.prototype': 'changeType',
};

test('the application runs without the built-ins that Chromium 68 lacks', { tag: '@phone' }, async ({
  viewer,
  page,
}) => {
  // The owners are looked up first, because one of them is itself among the things to remove.
  const removals = Object.entries(NEWER_BUILT_INS).map(([owner, names]) => `[${owner}, \`${names}\`]`);
  await page.addInitScript(
    `for (const [owner, names] of [${removals}]) for (const name of names.split(/\\s+/)) delete owner[name];`,
  );

  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));

  await viewer.arriveAtHome();
  expect(await page.evaluate('typeof structuredClone')).toBe('undefined');
  expect(asked.filter((url) => url.endsWith('/zvfd-deploy-override.json'))).toHaveLength(1);
  if (!viewer.usesTouch) await viewer.moveFocus('ArrowRight');
  await viewer.press(viewer.tiles.nth(1));
  await viewer.expectPlaying();
  await viewer.goBack();
  await viewer.expectHome();
});

test('no built file holds syntax that Chromium 68 cannot read', async () => {
  const files = (await readdir(BUILD_FOLDER, { recursive: true })).filter((file) => /\.(js|html)$/.test(file));
  expect(files).toContain('index.html');

  for (const file of files) {
    const text = await readFile(join(BUILD_FOLDER, file), 'utf8');
    const scripts = file.endsWith('.js') ? [text] : (text.match(/(?<=<script>).*?(?=<\/script>)/gs) ?? []);
    for (const script of scripts) expect(() => checkOldEngineSyntax(script), file).not.toThrow();
  }
});
