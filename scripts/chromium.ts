import type { StdioOptions } from 'node:child_process';
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The same engine without the interface of a browser. Journeys take it a quarter less time. */
const SHELL = 'chromium-headless-shell';

const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome'];

const isWindows = process.platform === 'win32';

interface ChromiumOptions {
  readonly prefersShell: boolean;
}

/** Of Windows. The last is that of a single user. */
const PROGRAM_FOLDERS = ['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].flatMap(
  (name) => process.env[name] ?? [],
);

/** Edge comes with Windows, so whatever else is there has been chosen. */
const WINDOWS_BROWSERS = [
  'Chromium/Application/chrome',
  'Google/Chrome/Application/chrome',
  'Microsoft/Edge/Application/msedge',
];

const INSTALLED_PATHS = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  ...WINDOWS_BROWSERS.flatMap((browser) => PROGRAM_FOLDERS.map((folder) => join(folder, `${browser}.exe`))),
];

const INSTALL_WITH_APT = 'DEBIAN_FRONTEND=noninteractive apt-get install -y -qq';
const INSTALL_SHELL = `apt-get update -qq; ${INSTALL_WITH_APT} ${SHELL}`;

const INSTALL_COMMANDS = new Map([
  // Not every distribution that has this command has the shell.
  ['apt-get', `${INSTALL_SHELL} || ${INSTALL_WITH_APT} chromium`],
  ['dnf', 'dnf install -y chromium'],
  ['apk', 'apk add chromium'],
]);

function findProgram(name: string): string | undefined {
  const folders = process.env.PATH?.split(delimiter) ?? [];
  return folders.map((folder) => join(folder, isWindows ? `${name}.exe` : name)).find(existsSync);
}

/** Some distributions' package is a mere script that fails where their application store is missing, as in containers. */
function isWorking(program: string | undefined): boolean {
  // On Windows a browser answers this question by opening a window.
  return program !== undefined && (isWindows || spawnSync(program, ['--version'], { stdio: 'ignore' }).status === 0);
}

function findChromium({ prefersShell }: ChromiumOptions): string | undefined {
  const names = prefersShell ? [SHELL, ...BROWSERS] : [...BROWSERS, SHELL];
  return names.map(findProgram).find(isWorking) ?? INSTALLED_PATHS.find(existsSync);
}

function runAsRoot(command: string, errors: 'ignore' | 'inherit'): void {
  const stdio: StdioOptions = ['ignore', 'ignore', errors];
  if (process.getuid?.() === 0) spawnSync('sh', ['-c', command], { stdio });
  // With -n, sudo fails instead of waiting for a password that nobody may be there to type.
  else spawnSync('sudo', ['-n', 'sh', '-c', command], { stdio });
}

/** Installs the shell even beside another browser, which a run of all journeys is long enough for. */
export function installShellIfPossible(): void {
  const isThere = () => isWorking(findProgram(SHELL));
  if (process.env.CHROMIUM || isThere()) return;
  if (findProgram('apt-get')) {
    console.log(`Looking for ${SHELL} among the system's packages…`);
    runAsRoot(INSTALL_SHELL, 'ignore');
  }
  if (!isThere()) console.log(`Going on without ${SHELL}, which can't be installed here. The journeys take longer.`);
}

function installChromium(options: ChromiumOptions): string | undefined {
  const command = [...INSTALL_COMMANDS].find(([packageManager]) => findProgram(packageManager))?.[1];
  if (!command) return undefined;
  console.log("No Chromium was found. Installing it from the system's packages…");
  runAsRoot(command, 'inherit');
  return findChromium(options);
}

/** The path of a Chromium, installed first if need be. Ends the process with advice when there can be none. */
export function provideChromiumOrExit(options: ChromiumOptions = { prefersShell: true }): string {
  const path = process.env.CHROMIUM || findChromium(options) || installChromium(options);
  if (path && existsSync(path)) {
    // For the processes that this one starts: each would try the programs again.
    process.env.CHROMIUM = path;
    return path;
  }
  if (path) console.error(`CHROMIUM names ${path}, which does not exist.`);
  console.error('This needs Chromium or Google Chrome. Install one, or name its program in the variable CHROMIUM');
  process.exit(1);
}
