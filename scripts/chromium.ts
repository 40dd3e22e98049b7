import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { findProgram, installWithApt, isWorking, runAsRoot } from './programs';

/** The same engine without the interface of a browser. Journeys take it a quarter less time. */
const SHELL = 'chromium-headless-shell';

const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome'];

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

const INSTALL_SHELL = installWithApt(SHELL);

const INSTALL_COMMANDS = new Map([
  // Not every distribution that has this command has the shell.
  ['apt-get', `${INSTALL_SHELL} || ${installWithApt('chromium')}`],
  ['dnf', 'dnf install -y chromium'],
  ['apk', 'apk add chromium'],
]);

function findChromium({ prefersShell }: ChromiumOptions): string | undefined {
  const names = prefersShell ? [SHELL, ...BROWSERS] : [...BROWSERS, SHELL];
  return names.map(findProgram).find(isWorking) ?? INSTALLED_PATHS.find(existsSync);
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
