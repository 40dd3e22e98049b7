import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const PROGRAM_NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome'];

const INSTALLED_PATHS = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

const INSTALL_COMMANDS = new Map([
  ['apt-get', 'apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq chromium'],
  ['dnf', 'dnf install -y chromium'],
  ['apk', 'apk add chromium'],
]);

function findProgram(name: string): string | undefined {
  const folders = process.env.PATH?.split(delimiter) ?? [];
  return folders.map((folder) => join(folder, name)).find(existsSync);
}

export function findChromium(): string | undefined {
  return process.env.CHROMIUM || PROGRAM_NAMES.map(findProgram).find(Boolean) || INSTALLED_PATHS.find(existsSync);
}

function installChromium(): void {
  const command = [...INSTALL_COMMANDS].find(([packageManager]) => findProgram(packageManager))?.[1];
  if (!command) return;
  console.log("No Chromium was found. Installing it from the system's packages…");
  // With -n, sudo fails instead of waiting for a password that nobody may be there to type.
  if (process.getuid?.() === 0) spawnSync('sh', ['-c', command], { stdio: ['ignore', 'ignore', 'inherit'] });
  else spawnSync('sudo', ['-n', 'sh', '-c', command], { stdio: ['ignore', 'ignore', 'inherit'] });
}

/** The path of a Chromium, installed first if need be. Ends the process with advice when there can be none. */
export function provideChromiumOrExit(): string {
  if (!findChromium()) installChromium();
  const path = findChromium();
  if (path) return path;
  console.error('This needs Chromium or Google Chrome. Install one, or name its program: CHROMIUM=/path/to/chrome');
  process.exit(1);
}
