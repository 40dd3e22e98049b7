import { readFile } from 'node:fs/promises';
import { pathToFileURL } from 'node:url';
import react from '@vitejs/plugin-react';
import type { Plugin } from 'vite';
import { defineConfig, loadEnv, minify } from 'vite';
import packageJson from './package.json' with { type: 'json' };
import { accentColor, brandName, startFailure } from './packages/brand/brand.ts';
import { readVariable } from './scripts/buildVariables.ts';
import { groupChunks, preloadInterface, readStartOnce, resolveDependencies } from './scripts/chunks.ts';
import { hashInlineScripts } from './scripts/securityHeaders.ts';

/** The engine of the televisions of 2020. */
const OLDEST_ENGINE = 'chrome68';

/** Before the bundler puts them in: it leaves out the code that a variable switches off. */
function readVariables(): Plugin {
  return {
    name: 'read-variables',
    config({ root = '.', envDir = root }, { mode }) {
      const variables = envDir ? Object.entries(loadEnv(mode, envDir)) : [];
      const put = variables.map(([name, text]) => {
        const value = readVariable(name, text);
        return [`import.meta.env.${name}`, value === undefined ? 'undefined' : JSON.stringify(value)];
      });
      return { define: Object.fromEntries(put) };
    },
  };
}

/** The first page is drawn before any script has come, so the brand is written into it. */
function brandFirstPage(): Plugin {
  return {
    name: 'brand-first-page',
    transformIndexHtml: {
      order: 'pre',
      handler(html) {
        const texts = {
          BRAND_NAME: brandName,
          SECOND_LANGUAGE: startFailure.language,
          SECOND_START_FAILURE: startFailure.message,
          SECOND_TRY_AGAIN: startFailure.tryAgain,
        };
        return {
          html: Object.entries(texts).reduce((page, [name, text]) => page.replaceAll(`%${name}%`, text), html),
          tags: [{ tag: 'style', children: `:root { --accent: ${accentColor} }` }],
        };
      },
    },
  };
}

function inlineMissingBuiltIns(): Plugin {
  const file = new URL('src/platform/oldEngines.js', import.meta.url);
  return {
    name: 'inline-missing-built-ins',
    async transformIndexHtml() {
      const { code } = await minify('oldEngines.js', await readFile(file, 'utf8'), {
        compress: { target: OLDEST_ENGINE },
      });
      // Every module is deferred, so the end of the page is early enough and the first paint does not wait.
      return [{ tag: 'script', children: code, injectTo: 'body' }];
    },
  };
}

/** For the operator's content security policy, which must name them. */
function printScriptHashes(): Plugin {
  return {
    name: 'print-script-hashes',
    apply: 'build',
    writeBundle: {
      // Below the long list of files.
      order: 'post',
      handler(_options, { 'index.html': page }) {
        if (page?.type !== 'asset') return;
        this.environment.logger.info(`Hashes of the inline scripts: ${hashInlineScripts(String(page.source))}`);
      },
    },
  };
}

const TAKEN_APART = /\bconst \{([\w\s,:]+)\} =\s+([A-Z]\w+);/g;

function readMembers(_statement: string, members: string, enumeration: string): string {
  const reads = members.match(/\w+(:\s*\w+)?/g)?.map((member) => {
    const [name, variable = name] = member.split(/:\s*/);
    return `${variable} = ${enumeration}.${name}`;
  });
  return `const ${reads?.join(', ')};`;
}

/**
 * The bundler writes the value of an enumeration's member where it is used, and drops the enumeration, only if it reads
 * the TypeScript itself. By default it is handed each file already translated. It would also keep all of one that is
 * taken apart, so the members are read one by one. And it keeps one that both its own file and others use: where that is
 * long, what uses it stands in a file of its own.
 */
function inlineEnumerations(): Plugin {
  return {
    name: 'inline-enumerations',
    apply: 'build',
    enforce: 'post',
    config: () => ({ oxc: false }),
    transform: {
      filter: { id: /\/src\/.*\.tsx?$/ },
      handler: (code) => ({ code: code.replace(TAKEN_APART, readMembers), map: null }),
    },
  };
}

/** Read as they are written, the bundler would give every start a helper for it. */
function inlineManifests(): Plugin {
  return {
    name: 'inline-manifests',
    apply: 'build',
    transform: {
      filter: { id: /\/youbora[\w-]*\/src\/(version|adapter)\.js$/ },
      async handler(code, id) {
        const manifest = await readFile(new URL('../manifest.json', pathToFileURL(id)), 'utf8');
        return { code: code.replace("require('../manifest.json')", `(${manifest})`), map: null };
      },
    },
  };
}

export default defineConfig({
  // Televisions load the application from a folder of their own choosing.
  base: './',
  plugins: [
    react(),
    readVariables(),
    brandFirstPage(),
    inlineMissingBuiltIns(),
    printScriptHashes(),
    preloadInterface(),
    groupChunks(),
    readStartOnce(),
    inlineEnumerations(),
    inlineManifests(),
  ],
  define: {
    'import.meta.env.VITE_APP_VERSION': JSON.stringify(packageJson.version),
  },
  // Found at once, not when a chunk first asks for them: that would reload the page in the middle of a journey.
  optimizeDeps: { entries: ['index.html'] },
  build: {
    target: OLDEST_ENGINE,
    license: true,
    // All engines that lack it only fetch a little later.
    modulePreload: { resolveDependencies, polyfill: false },
    rolldownOptions: {
      // Old engines get class fields as assignments: defining each through a helper makes every record dearer. The
      // assumption holds only without tsconfig.json, whose target asks for the helper.
      tsconfig: false,
      transform: { assumptions: { setPublicClassFields: true } },
      treeshake: {
        moduleSideEffects: [
          // Unlike its siblings this package doesn't say so, and televisions would load its code for browser addresses.
          { test: /@react-navigation[\\/]core/, sideEffects: false },
          // So that a start loads the builders of its own requests only, though all are reached as `Vrx8Api`.
          { test: /json[\\/]requests/, sideEffects: false },
        ],
      },
    },
  },
});
