/*
 * Runs the production build, type check, lint and unit tests side by side, then the journeys if
 * the build passed. Each step is a shell command whose outcome becomes a tally, with numbers read
 * from a JSON report where it holds tests. The tallies are summed at the end, and any failure
 * makes the exit code 1.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { installShellIfPossible, provideChromiumOrExit } from './chromium';

interface Tally {
  readonly passed: number;
  readonly failed: number;
  /** What passed on its second try only. */
  readonly shaky?: readonly string[];
}

interface StepOptions {
  readonly env?: Readonly<Record<string, string>>;
  /** Reads the numbers from the step's report. A step without one holds no tests, and counts only when it fails. */
  readonly readTally?: () => Promise<Tally>;
}

const NOTHING: Tally = { passed: 0, failed: 0 };

/** Steps run side by side, so each keeps its output until it ends, and shows it only if it failed. */
async function runStep(name: string, command: string, { env, readTally }: StepOptions = {}): Promise<Tally> {
  const startMs = Date.now();
  const child = spawn(command, { shell: true, env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'pipe'] });
  const output: Buffer[] = [];
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (chunk) => output.push(chunk));
  // `close` comes after both output streams have ended, unlike `exit`, so nothing is missing from
  // the output printed below.
  const [exitCode] = await once(child, 'close');

  // A report that is missing or can't be parsed counts as `NOTHING`, which fails a step with
  // tests, as none passed.
  const { passed, failed, shaky } = (await readTally?.().catch(() => undefined)) ?? NOTHING;
  const hasPassed = exitCode === 0 && (!readTally || passed > 0);
  if (!hasPassed) console.log(Buffer.concat(output).toString());
  const tests = readTally ? `${passed + failed} tests, ` : '';
  console.log(`${hasPassed ? '✓' : '✗'} ${name} (${tests}${Math.round((Date.now() - startMs) / 1000)} s)`);
  // A command that exits with 1 but reports no failed test still counts as one failure. The step
  // resolves either way, so the steps beside it run to their end.
  return { passed, failed: hasPassed ? 0 : Math.max(failed, 1), shaky };
}

async function readJson(file: string) {
  return JSON.parse(await readFile(file, 'utf8'));
}

function runUnitTests(report: string): Promise<Tally> {
  return runStep('unit tests', `npm run -s test:unit -- --reporter=default --reporter=json --outputFile="${report}"`, {
    async readTally() {
      const { numPassedTests, numFailedTests } = await readJson(report);
      return { passed: numPassedTests, failed: numFailedTests };
    },
  });
}

interface JourneyReport {
  readonly suites?: readonly JourneyReport[];
  readonly specs?: readonly {
    readonly title: string;
    readonly file: string;
    readonly tests: readonly { readonly projectName: string; readonly status: string }[];
  }[];
}

function listShaky({ suites = [], specs = [] }: JourneyReport): string[] {
  const own = specs.flatMap(({ title, file, tests }) =>
    tests.filter(({ status }) => status === 'flaky').map(({ projectName }) => `[${projectName}] ${file}: ${title}`),
  );
  // Suites nest to any depth, and each may hold specs of its own.
  return [...own, ...suites.flatMap(listShaky)];
}

function runJourneys(report: string): Promise<Tally> {
  return runStep('journeys', 'npm run -s test:journeys -- --reporter=list,json', {
    env: { PLAYWRIGHT_JSON_OUTPUT_FILE: report },
    async readTally() {
      const { stats, ...journeys } = await readJson(report);
      // Flaky tests count as passed: 40 expected and 2 flaky give 42, with the 2 also listed by
      // name.
      return { passed: stats.expected + stats.flaky, failed: stats.unexpected, shaky: listShaky(journeys) };
    },
  });
}

installShellIfPossible();
provideChromiumOrExit();
const reports = await mkdtemp(join(tmpdir(), 'test-reports-'));
/**
 * The build's tally is kept apart, because it decides whether the journeys run.
 */
const [build, ...tallies] = await Promise.all([
  runStep('production build', 'npm run -s build'),
  runStep('types', 'npm run -s test:types'),
  runStep('lint', 'npm run -s test:lint'),
  runUnitTests(join(reports, 'unit.json')),
]);
// A failed build stands in for the journeys with its one failure. A build that passed has a tally
// of zeros, so leaving it out changes no sum.
tallies.push(build.failed > 0 ? build : await runJourneys(join(reports, 'journeys.json')));
await rm(reports, { recursive: true });

/**
 * Shaky tests are only listed, and leave the exit code as it is.
 */
const shaky = tallies.flatMap((tally) => tally.shaky ?? []);
if (shaky.length > 0) {
  console.log(
    '\nShaky: failed once, and passed on the second try. Mend the journey or the product before anything else.',
  );
  for (const name of shaky) console.log(`  ${name}`);
}

const sum = (key: 'passed' | 'failed') => tallies.reduce((total, tally) => total + tally[key], 0);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = sum('failed') > 0 ? 1 : 0;
