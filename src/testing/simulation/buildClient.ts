import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';
import type { Rolldown } from 'vite';
import { build } from 'vite';

export type Client = typeof import('./clientParts');

/** What a client would otherwise share with the others, or with the test. */
const GLOBALS = ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance', 'Math'] as const;
export type ClientGlobals = Pick<typeof globalThis, (typeof GLOBALS)[number]>;

/** Answers what starts a new client, which shares nothing with those before it. */
export async function buildClient(): Promise<(globals: ClientGlobals) => Client> {
  const { output } = (await build({
    configFile: false,
    logLevel: 'warn',
    // The parser keeps nothing, and takes long to load.
    ssr: { noExternal: true, external: ['@xmldom/xmldom'] },
    build: {
      write: false,
      minify: false,
      target: 'node20',
      ssr: fileURLToPath(new URL('clientParts.ts', import.meta.url)),
      rolldownOptions: { output: { format: 'cjs', codeSplitting: false } },
    },
  })) as Rolldown.RolldownOutput;
  const run = new Function('exports', 'require', ...GLOBALS, output[0].code);
  const require = createRequire(import.meta.url);
  return (globals) => {
    const client = {};
    run(client, require, ...GLOBALS.map((name) => globals[name]));
    return client as Client;
  };
}
