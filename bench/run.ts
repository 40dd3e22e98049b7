/*
 * Runs the chosen scenarios one after another against a shared bench and turns their comparisons
 * into one table. Progress and failures go to stderr, so stdout holds nothing but the report. With
 * --write the report also replaces the results in the performance document, provided that no
 * scenario has failed.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { cpus } from 'node:os';
import { parseArgs } from 'node:util';
import type { Scenario } from './Bench';
import { growth } from './scenarios/growth';
import { guideData } from './scenarios/guideData';
import { guideKeys } from './scenarios/guideKeys';
import { heldKey, singlePresses } from './scenarios/keys';
import { kitKeys } from './scenarios/kitKeys';
import { playAndZap } from './scenarios/playback';
import { coldStart } from './scenarios/start';
import type { Comparison } from './table';
import { formatTable } from './table';
import { withBench } from './withBench';

/** Numbers that share a scenario are figures of the same run. */
const SCENARIOS = new Map<string, Scenario>([
  ['1', singlePresses],
  ['2', heldKey],
  ['3', guideKeys],
  ['4', coldStart],
  ['5', coldStart],
  ['6', playAndZap],
  ['7', playAndZap],
  ['8', growth],
  ['9', guideData],
  ['10', kitKeys],
]);

/**
 * Found from this module, so the command works from any folder.
 */
const DOCUMENT = new URL('../docs/performance.md', import.meta.url);
/**
 * The marks are only looked at, not matched, so a replacement leaves them in place for the next
 * run. The s flag lets the dot cross lines.
 */
const RESULTS = /(?<=<!-- results -->\n).*(?=<!-- end of results -->)/s;

/** The other scenarios still run, but the command fails and writes nothing. */
function reportFailure(error: unknown): Comparison[] {
  console.error('FAILED:', error);
  process.exitCode = 1;
  return [];
}

const { values, positionals } = parseArgs({ options: { write: { type: 'boolean' } }, allowPositionals: true });
// Writing replaces all the results at once, so a run of some scenarios would delete the figures of
// the others.
if (positionals.some((number) => !SCENARIOS.has(number)) || (values.write && positionals.length > 0)) {
  console.error(`Choose among the scenarios ${[...SCENARIOS.keys()].join(' ')}, or run them all with --write.`);
  process.exit(1);
}
/**
 * Keeps the order of the map, not that of the arguments: "3 1" runs 1 first.
 */
const chosen = [...SCENARIOS].filter(([number]) => positionals.length === 0 || positionals.includes(number));

console.error('Building the client and the peers…');
const report = await withBench(async (bench, browserVersion) => {
  const comparisons: Comparison[] = [];
  // The set runs a scenario once even if several numbers lead to it: "4 5" is one cold start run,
  // and "4" alone reports the figures of both.
  for (const scenario of new Set(chosen.map(([, scenario]) => scenario))) {
    console.error(`Measuring ${scenario.name}…`);
    comparisons.push(...(await scenario(bench).catch(reportFailure)));
  }
  const { rows } = bench.wall;
  const wall = `${rows.length} rows, ${rows.flatMap(({ tiles }) => tiles).length} tiles`;
  const machine = `Chromium ${browserVersion}, ${cpus().length} cores of ${cpus()[0]?.model.trim()}`;
  return `${formatTable(comparisons)}\n\n${new Date().toISOString().slice(0, 10)}; ${machine}; ${wall}.\n`;
});
console.log(`\n${report}`);

if (values.write && !process.exitCode) {
  const text = await readFile(DOCUMENT, 'utf8');
  if (!RESULTS.test(text)) throw new Error('docs/performance.md has lost the marks around its results');
  await writeFile(DOCUMENT, text.replace(RESULTS, `\n${report}\n`));
}
