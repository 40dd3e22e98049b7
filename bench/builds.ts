import { execSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { GALLERY_PATH } from '../e2e/gallery/GalleryPage';
import clientSettings from '../vite.config';

const ROOT = fileURLToPath(new URL('..', import.meta.url));
const PEERS = fileURLToPath(new URL('peers/', import.meta.url));

export const PEER_PAGES = {
  Norigin: 'norigin.html',
  'react-tv-space-navigation': 'tvSpace.html',
  Planby: 'planby.html',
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

/** The gallery, built as the client is, and the plain page that stands beside its stories. Answers their paths. */
export async function buildKitPages(outDir: string) {
  const pages = { gallery: `${GALLERY_PATH}index.html`, plain: 'bench/kit/index.html' };
  const input = Object.values(pages).map((page) => ROOT + page);
  const rolldownOptions = { ...clientSettings.build?.rolldownOptions, input };
  // The gallery waits at the top level of its entry, which the oldest engine can't.
  const settings = { ...clientSettings, plugins: [], build: { target: 'chrome89', outDir, rolldownOptions } };
  await build({ ...settings, root: ROOT, configFile: false, logLevel: 'error' });
  return pages;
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
