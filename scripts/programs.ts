import type { StdioOptions } from 'node:child_process';
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const isWindows = process.platform === 'win32';

export function findProgram(name: string): string | undefined {
  const folders = process.env.PATH?.split(delimiter) ?? [];
  return folders.map((folder) => join(folder, isWindows ? `${name}.exe` : name)).find(existsSync);
}

/** Some distributions' package is a mere script that fails where their application store is missing, as in containers. */
export function isWorking(program: string | undefined): program is string {
  // On Windows a browser answers this question by opening a window.
  return program !== undefined && (isWindows || spawnSync(program, ['--version'], { stdio: 'ignore' }).status === 0);
}

/** For `runAsRoot`. */
export function installWithApt(packages: string): string {
  return `apt-get update -qq; DEBIAN_FRONTEND=noninteractive apt-get install -y -qq ${packages}`;
}

export function runAsRoot(command: string, errors: 'ignore' | 'inherit'): void {
  const stdio: StdioOptions = ['ignore', 'ignore', errors];
  if (process.getuid?.() === 0) spawnSync('sh', ['-c', command], { stdio });
  // With -n, sudo fails instead of waiting for a password that nobody may be there to type.
  else spawnSync('sudo', ['-n', 'sh', '-c', command], { stdio });
}
