import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import react from '@vitejs/plugin-react';
import type { Plugin, Rolldown } from 'vite';
import { defineConfig, minify, normalizePath } from 'vite';
import packageJson from './package.json' with { type: 'json' };
import { accentColor, brandName } from './packages/brand/brand.ts';
import { hashInlineScripts } from './scripts/securityHeaders.ts';

/** The engine of the televisions of 2020. */
const OLDEST_ENGINE = 'chrome68';

/** The first page is drawn before any script has come, so the brand is written into it. */
function brandFirstPage(): Plugin {
  return {
    name: 'brand-first-page',
    transformIndexHtml: {
      order: 'pre',
      async handler(html) {
        const logo = await readFile(new URL('packages/brand/logo.svg', import.meta.url), 'utf8');
        return {
          html: html.replaceAll('%BRAND_NAME%', brandName).replace('%BRAND_LOGO%', logo),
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

function findChunk(bundle: Rolldown.OutputBundle, name: string): Rolldown.OutputChunk {
  const chunk = Object.values(bundle).find((file) => file.type === 'chunk' && file.name === name);
  if (chunk?.type !== 'chunk') throw new Error(`The build has no chunk "${name}"`);
  return chunk;
}

/** The entry always asks for the interface, but only once it has arrived and run. The page can ask at once. */
function preloadInterface(): Plugin {
  return {
    name: 'preload-interface',
    apply: 'build',
    transformIndexHtml(_html, { bundle = {}, chunk: entry }) {
      const { fileName, imports } = findChunk(bundle, 'runApplication');
      const files = [fileName, ...imports.filter((file) => file !== entry?.fileName)];
      return files.map((file) => ({
        tag: 'link',
        attrs: { rel: 'modulepreload', crossorigin: true, href: `./${file}` },
        injectTo: 'head',
      }));
    },
  };
}

/** Our own files among `paths` and all that they need at once. */
function listNeeds(paths: readonly string[], build: Pick<Rolldown.PluginContext, 'getModuleInfo'>): Set<string> {
  const files = new Set(paths.map((path) => normalizePath(fileURLToPath(new URL(path, import.meta.url)))));
  for (const file of files) {
    for (const id of build.getModuleInfo(file)?.importedIds ?? []) {
      if (!id.includes('node_modules')) files.add(id);
    }
  }
  return files;
}

/** A test for the files that each of these parts needs. */
function sharedBy(...parts: readonly (readonly string[])[]) {
  let needs: Set<string>[] | undefined;
  return (id: string, build: Pick<Rolldown.PluginContext, 'getModuleInfo'>) => {
    needs ??= parts.map((paths) => listNeeds(paths, build));
    return needs.every((files) => files.has(id));
  };
}

/** Code with styles of its own waits until the browser reports them, which on a busy start is after the first rows. */
const STYLES_OF_BANNERS = /(promotions\/(forms\/\w+|bannerRoom)|player\/preview\/preview|kit\/rows\/openWall)\.css$/;

/**
 * What every way to the home screen needs comes in few files, because a television spends several milliseconds on each.
 * Left to itself the bundler makes a file of every few lines that two screens share. A group takes in all that its
 * modules import, unless an earlier group has it.
 */
function groupChunks(): Plugin {
  const signIn = ['src/screens/auth/LoginScreen.tsx'];
  const navigation = 'src/shell/navigation/AppNavigationGrosso.tsx';
  const home = [
    'src/screens/home/HomeScreen.tsx',
    // These are shared with other screens too.
    'src/ui/kit/rows/RowItems.tsx',
    'src/ui/kit/rows/findRowItem.ts',
    'src/ui/kit/rows/useSelectedMark.ts',
    'src/ui/foundation/hooks/useTimer.ts',
    'src/ui/foundation/navigation/useScreenInfo.ts',
    'src/ui/kit/images/ZorvanImage.tsx',
    'src/ui/kit/modal/portals/TopLevelPortalType.ts',
    'src/ui/foundation/animation/Slides.ts',
    'src/ui/frame/screen/backgroundRendering.ts',
    'src/i18n/wording/durations.ts',
    'src/i18n/wording/episodes.ts',
    'src/screens/pages/banners/bannerItem.ts',
    'src/screens/promotions/bigScreenItemHeight.ts',
    'src/screens/promotions/PagePlace.ts',
    'src/screens/promotions/BannerRoom.tsx',
  ];
  // What two have in common comes in a file of its own, so that neither waits for the other or brings it along.
  const isOfSignInAndHome = sharedBy(signIn, [navigation, ...home]);
  const isOfBothAdapters = sharedBy(['src/backoffice/json/Vrx8Adapter.ts'], ['src/backoffice/xml/QuorinAdapter.ts']);
  const groups: Rolldown.CodeSplittingGroup[] = [
    { name: 'index', tags: ['$initial'] },
    {
      debugName: 'runApplication',
      name: (id, build) =>
        isOfSignInAndHome(id, build) || id.endsWith('src/app/runApplication.ts') ? 'runApplication' : null,
    },
    {
      debugName: 'adapters',
      // With what every sign-in needs.
      name: (id, build) =>
        isOfBothAdapters(id, build) || /\/(SecureStorage|forms|jwt)\.ts$/.test(id) ? 'adapters' : null,
    },
    { name: 'jsonAdapter', test: /\/Vrx8Adapter\.ts$/ },
    { name: 'KelvoraSSOAdapter', test: /\/KelvoraSSOAdapter\.ts$/ },
    // What others share with the XML adapter, which they can do without.
    { name: 'offers', test: /(paymentTypes|OfferObject|duration)\.ts$/ },
    { name: 'helpers', test: /(xmlDocuments|uuid|deviceIdentifiers|ContentObject|RecordingObject)\.ts$/ },
    { name: 'xmlAdapter', test: /\/QuorinAdapter\.ts$/ },
    // At an operator who records, a start reads what has been.
    { name: 'recordings', test: /\/PVRWork\.ts$/ },
    // The sign-in stands in it too, and can do without the home screen.
    { name: 'navigation', test: (id) => id.endsWith(navigation) },
    { name: 'home', test: (id) => home.some((path) => id.endsWith(path)) || STYLES_OF_BANNERS.test(id) },
    // With the wall, which other screens of televisions have too.
    { name: 'HomeScreenGrosso', test: /HomeScreenGrosso\.tsx$/ },
    // What the touch interface starts with, and in a file of its own what televisions need later too.
    {
      name: 'bottomSpace',
      test: /(bottomSpace|navigators|useToggle|ZorvanSuspense|bannerTileSizes|foundation\/sizes)\.tsx?$/,
    },
    // What the viewer sees first on a page with one. Touch screens have the first of the two as well.
    {
      name: 'bannerContent',
      test: /(foundation\/sizes|promotions\/(PromotionalBanner|forms\/(BannerPicture|BannerButtons|use\w+)))\.tsx?$/,
    },
    { name: 'banner', test: /promotions\/BannerGrosso\.tsx$/ },
    { name: 'touch', test: /(AppNavigationPiccolo|HomeScreenPiccolo|MobileHeader)\.tsx$/ },
    // A start without a stored sign-in, which other forms may share.
    { name: 'signIn', test: /auth\/LoginScreen\.tsx$|SplashBackground\.tsx$/ },
    // A start that looks at the viewer's subscription needs this, and not all that later screens share with it.
    { name: 'subscriptionCheck', test: /(SubscriptionWatch|shop\/userSubscriptions)\.ts$/ },
    // What most later screens need. Otherwise each would ask for some seventy files, which a start lists for it.
    { name: 'laterScreens', minShareCount: 8 },
  ];
  // A start reads the names of some two hundred files that may follow.
  const chunkFileNames = ({ name }: Rolldown.PreRenderedChunk) =>
    CHUNKS_OF_START.includes(name) ? 'assets/[name]-[hash].js' : 'assets/[hash].js';
  const rolldownOptions = { output: { chunkFileNames, codeSplitting: { groups } } };
  return { name: 'group-chunks', apply: 'build', config: () => ({ build: { rolldownOptions } }) };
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
 * taken apart, so the members are read one by one.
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

/** All that a start runs. Whoever adds a chunk to the way home adds it here. */
const CHUNKS_OF_START = [
  ...['index', 'runApplication', 'adapters', 'jsonAdapter', 'KelvoraSSOAdapter', 'navigation', 'home'],
  ...['HomeScreenGrosso', 'touch', 'rolldown-runtime'],
];

/** For each file that may follow, a start reads what else to fetch with it. Most of that it has itself. */
const resolveDependencies = (_file: string, needs: string[]) =>
  needs.filter((need) => !need.endsWith('.js') || !CHUNKS_OF_START.some((name) => need.includes(`/${name}-`)));

/**
 * An engine skips over a function until it is called, and then reads it again. Of a start's functions most are called,
 * so it is told to read them all at once. Elsewhere that would only compile what nobody may need.
 */
function readStartOnce(): Plugin {
  return {
    name: 'read-start-once',
    apply: 'build',
    generateBundle: {
      // The hint must be the first line, and Vite still puts one before the code.
      order: 'post',
      handler(_options, bundle) {
        for (const name of CHUNKS_OF_START) {
          const chunk = findChunk(bundle, name);
          chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`;
        }
      },
    },
  };
}

/** Vite names what is taken from a file also where the file is imported, which only helped it to leave out the rest. */
const NAMED_IMPORT = /async\(\)=>\{let\{([\w$]+):([\w$]+)\}=await (import\(`[^`]+`\));return\{\1:\2\}\}/g;

/** Each import that may follow is told where its own file lies, and what to fetch with it. No minifier gives these names. */
const OWN_ADDRESS = 'µ';
const LIST_NEEDS = 'ñ';
/** Their addresses begin at the file that names them, with or without the "./". */
const NAMES_OF_NEEDS = /(?<=m\.f=\[)[^\]]*/;

function shortenImports(): Plugin {
  return {
    name: 'shorten-imports',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const chunk of Object.values(bundle)) {
          if (chunk.type !== 'chunk') continue;
          const code = chunk.code
            .replace(NAMED_IMPORT, '()=>$3')
            .replaceAll('__vite__mapDeps', LIST_NEEDS)
            .replace(NAMES_OF_NEEDS, (names) => names.replaceAll('"./', '"'));
          const shortened = code.replaceAll(',import.meta.url)', `,${OWN_ADDRESS})`);
          chunk.code = shortened === code ? code : `const ${OWN_ADDRESS}=import.meta.url;${shortened}`;
        }
      },
    },
  };
}

/** What of the navigation nobody uses, though each start would load it, by the file that it would come from. */
const UNUSED_NAVIGATION: Readonly<Record<string, string>> = {
  // Navigators written as records, in place of elements.
  StaticNavigation: [
    ...['createComponentForStaticNavigation', 'createComponentForStaticNavigationDeprecated'],
    ...['createPathConfigForStaticNavigation', 'createScreenFactory'],
  ]
    .map((name) => `export const ${name} = undefined;`)
    .join('\n'),
  // Screens that refuse to be closed. Ours listen to Back themselves.
  PreventRemoveProvider: 'export const PreventRemoveProvider = ({ children }) => children;',
  useOnPreventRemove: 'export const useOnPreventRemove = () => {}, shouldPreventRemove = () => false;',
};

function leaveOutUnusedNavigation(): Plugin {
  const files = Object.keys(UNUSED_NAVIGATION).join('|');
  return {
    name: 'leave-out-unused-navigation',
    apply: 'build',
    load: {
      filter: { id: new RegExp(`@react-navigation/core/lib/module/(${files})\\.js$`) },
      handler: (id) => UNUSED_NAVIGATION[basename(id, '.js')],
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
    brandFirstPage(),
    inlineMissingBuiltIns(),
    printScriptHashes(),
    preloadInterface(),
    groupChunks(),
    shortenImports(),
    readStartOnce(),
    inlineEnumerations(),
    leaveOutUnusedNavigation(),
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
