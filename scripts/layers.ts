import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { parseSync } from 'vite';
import { include } from '../tsconfig.json';

/** Folders of `src/`. Each imports from those before it, types included, and those on one line from each other. */
const LAYERS = [
  'core',
  'platform',
  'model',
  'i18n cms',
  'backoffice/core',
  'backoffice/xml',
  'backoffice/pellagon',
  'backoffice/json',
  'playback reporting',
  'services',
  'ui/foundation ui/kit',
  'ui/frame',
  'screens',
  'devtools',
  'shell',
  'app',
];

/** Folders of `screens/`, in the same order. What leads the other way goes through `ui/frame/`. */
const FAMILIES = [
  ...['browse', 'profiles', 'library', 'pages', 'player', 'guide', 'promotions', 'details', 'catalogue', 'search'],
  ...['reels', 'apps', 'payment', 'orders', 'subscriptions', 'settings', 'tv', 'auth', 'home'],
];

/** Belongs to the application, and may be read by all above the records. */
const SETTINGS = 'app/config';

/** The adapter of a back office, which nobody outside it imports: `backoffice/core` has what all need. */
const ADAPTER = /^backoffice\/(?!core\b)\w+/;

/** Who may import against these rules, and what. */
const EXCEPTIONS: Readonly<Record<string, readonly string[]>> = {
  // Only as a type.
  'core/mw': ['app/MW'],
  // It is told the same as the adapters, and the chosen back office may stand in for the content service.
  cms: ['backoffice/core/AdapterContext', 'backoffice/core/boProxy'],
  // Only as a type.
  'backoffice/core/RootReporter': ['playback/playerEvents'],
  'backoffice/core/BOFactory': ['backoffice/json', 'backoffice/pellagon', 'backoffice/xml'],
  'backoffice/core/sso/SSOFactory': ['backoffice/pellagon/signIn'],
  'i18n/wording/nameLanguage': ['playback/tracks/LanguageUtils'],
};

/** What some folders may read of `mw`. They get all other facts as arguments. */
const MAY_ASK: Readonly<Record<string, readonly string[]>> = {
  platform: [],
  model: [],
  backoffice: ['configuration', 'language'],
  cms: ['configuration', 'language'],
};

/** Not part of the product, which never imports it. */
const EQUIPMENT = /^src\/(devtools\/gallery|testing)\/|\.test\.tsx?$/;

const isWithin = (path: string, folder: string) => path === folder || path.startsWith(`${folder}/`);

/** How high a file stands. A family of screens stands between two layers. */
function findRank(path: string): number {
  const rank = LAYERS.findIndex((line) => line.split(' ').some((folder) => isWithin(path, folder)));
  if (LAYERS[rank] !== 'screens') return rank;
  const [, folder = ''] = path.split('/');
  const family = FAMILIES.indexOf(folder);
  return family < 0 ? family : rank + family / FAMILIES.length;
}

function isOfAnotherAdapter(path: string, target: string): boolean {
  const adapter = ADAPTER.exec(target)?.[0];
  return adapter !== undefined && !isWithin(path, adapter);
}

function isExcepted(path: string, target: string): boolean {
  return Object.entries(EXCEPTIONS).some(
    ([from, targets]) => isWithin(path, from) && targets.some((to) => isWithin(target, to)),
  );
}

type Module = ReturnType<typeof parseSync>['module'];

function listImports(code: string, { staticImports, staticExports, dynamicImports }: Module): [number, string][] {
  const requests = [
    ...staticImports.map(({ moduleRequest }) => moduleRequest),
    ...staticExports.flatMap(({ entries }) => entries.flatMap(({ moduleRequest }) => moduleRequest ?? [])),
    ...dynamicImports.map(({ moduleRequest }) => moduleRequest),
  ];
  return requests.map(({ start, end }) => [start, code.slice(start + 1, end - 1)]);
}

/** A field of the middleware, or the middleware itself where it is taken apart or handed on. */
const QUESTION = /(?<![\w.'"`/])mw\b(?:\.(\w+))?/g;

function* findFaults(path: string, code: string): Generator<[offset: number, text: string]> {
  const rank = findRank(path);
  if (rank < 0) return yield [0, 'stands in no list of scripts/layers.ts'];
  const { module, comments } = parseSync('file.tsx', code);
  for (const [offset, specifier] of listImports(code, module)) {
    const target = posix.join(posix.dirname(path), specifier);
    if (!specifier.startsWith('.') || target.startsWith('../packages/')) continue;
    const isOpen = isWithin(target, SETTINGS) && rank > LAYERS.indexOf('model');
    const targetRank = findRank(target);
    const isClosed = targetRank < 0 || targetRank > rank || isOfAnotherAdapter(path, target);
    if (isClosed && !isOpen && !isExcepted(path, target)) {
      yield [offset, `may not import ${target}`];
    }
  }

  const [layer = ''] = path.split('/');
  const allowed = MAY_ASK[layer];
  if (!allowed) return;
  const silent = [...module.staticImports, ...comments];
  for (const { index, 0: text, 1: member } of code.matchAll(QUESTION)) {
    if (silent.some(({ start, end }) => start <= index && index < end) || allowed.includes(member ?? '')) continue;
    yield [index, `may not ask ${text}, but gets its facts as arguments`];
  }
}

/** Where file names ignore case, an import of one such file finds the other. */
function* findTwins(files: readonly string[]): Generator<string> {
  const names = new Map<string, string>();
  for (const file of files) {
    const name = file.replace(/\.(tsx?|js)$/, '').toLowerCase();
    const twin = names.get(name);
    if (twin) yield `${file} differs from ${twin} in case and ending alone`;
    names.set(name, file);
  }
}

function listSources(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .map((file) => posix.join(folder, file.replaceAll('\\', '/')))
    .filter((file) => /\.(tsx?|js)$/.test(file) && !/\/(node_modules|dist)\//.test(file));
}

const sources = include.filter((pattern) => !pattern.includes('*')).flatMap(listSources);
const files = sources.filter((file) => /^src\/.*\/.*\.tsx?$/.test(file) && !EQUIPMENT.test(file));
const faults = [...findTwins(sources)];
for (const file of files) {
  const code = readFileSync(file, 'utf8');
  for (const [offset, text] of findFaults(file.replace(/^src\/|\.tsx?$/g, ''), code)) {
    faults.push(`${file}:${code.slice(0, offset).split('\n').length} ${text}`);
  }
}
for (const fault of faults) console.error(fault);
console.log(`Layers: ${files.length} files, ${faults.length} faults`);
process.exitCode = faults.length > 0 ? 1 : 0;
