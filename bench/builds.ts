import { execSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import clientSettings from '../vite.config';

const ROOT = fileURLToPath(new URL('..', import.meta.url));
const PEERS = fileURLToPath(new URL('peers/', import.meta.url));

export const PEER_PAGES = {
  Norigin: 'norigin.html',
  'react-tv-space-navigation': 'tvSpace.html',
  'plain DOM': 'plainDom.html',
  'hls.js': 'hls.html',
  'bare Shaka Player': 'shaka.html',
};

export async function buildClient(outDir: string): Promise<void> {
  await build({ root: ROOT, logLevel: 'warn', build: { outDir, emptyOutDir: true } });
}

/** With the client's settings, less the plugins that work on its own page. */
export async function buildGuidePage(outDir: string): Promise<void> {
  const root = fileURLToPath(new URL('guide/', import.meta.url));
  const settings = { ...clientSettings, plugins: [], build: { ...clientSettings.build, outDir } };
  await build({ ...settings, root, configFile: false, logLevel: 'error' });
}

/** With the client's own bundler and for the same engine. */
export async function buildPeers(outDir: string): Promise<void> {
  execSync('npm ci --include=dev --prefer-offline --no-audit --no-fund', { cwd: PEERS, stdio: 'pipe' });
  await build({
    root: PEERS,
    configFile: false,
    logLevel: 'error',
    define: { global: 'window' },
    resolve: { alias: { 'react-native': 'react-native-web' } },
    build: {
      outDir,
      target: 'chrome68',
      rolldownOptions: { input: Object.values(PEER_PAGES).map((page) => PEERS + page) },
    },
  });
}
