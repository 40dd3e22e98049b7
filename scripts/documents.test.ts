import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, it } from 'vitest';
import { accentColor } from '../packages/brand/brand';
import { builtInPalette } from '../src/ui/foundation/theme/palette';

const DOCUMENTS = [
  'README.md',
  ...readdirSync('docs').flatMap((file) => (file.endsWith('.md') ? `docs/${file}` : [])),
  'bench/README.md',
  'operator/README.md',
  'src/devtools/gallery/README.md',
];

const read = (file: string) => readFileSync(file, 'utf8');

/** As a page of the repository makes it of a heading. */
const anchorOf = (heading: string) =>
  heading
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s-]/gu, '')
    .trim()
    .replace(/\s/g, '-');

function isThere(document: string, link: string): boolean {
  const [path, anchor] = link.split('#');
  const target = path ? join(dirname(document), path) : document;
  if (!existsSync(target)) return false;
  const headings = anchor ? [...read(target).matchAll(/^#+ (.*)/gm)] : [];
  return !anchor || headings.some(([, heading = '']) => anchorOf(heading) === anchor);
}

it.each(DOCUMENTS)('%s leads to nothing that is gone', (document) => {
  const links = [...read(document).matchAll(/\]\((?!https?:)([^)\s]+)\)/g)].map(([, link = '']) => link);
  expect(links.filter((link) => !isThere(document, link))).toEqual([]);
});

/** Of all documents, what they show as code. */
const CODE = DOCUMENTS.flatMap((document) => [...read(document).matchAll(/`([^`\n]+)`/g)].map(([, text = '']) => text));

const FILES = ['src', 'packages/brand', 'operator', 'e2e', 'bench', 'scripts'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => !file.includes('node_modules'))
    .map((file) => join(folder, file)),
);
const SOURCES = FILES.filter((file) => /\.(tsx?|js)$/.test(file))
  .map(read)
  .join('\n');

it('names of the code in documents are those that it has', () => {
  const words = new Set(`${FILES.join('\n')}\n${SOURCES}`.match(/\w+/g));
  // Those of several words. A single one is found anywhere.
  const names = CODE.flatMap((text) => text.match(/\w*[a-z][A-Z]\w*/g) ?? []);
  expect(names.length).toBeGreaterThan(100);
  expect(names.filter((name) => !words.has(name))).toEqual([]);
});

it('paths in documents lead to files and folders', () => {
  const paths = CODE.filter((text) => /^(?!dist\/|test-results\/)[\w-][\w.-]*\/[\w./-]*$|^[\w-]+\.tsx?$/.test(text));
  expect(paths.length).toBeGreaterThan(100);
  const tree = FILES.map((file) => `/${file}/`).join('\n');
  const isThere = (path: string) => tree.includes(`/${path}/`.replace('//', '/'));
  // Some are addresses, which the code names.
  expect(paths.filter((path) => !isThere(path) && !SOURCES.includes(path))).toEqual([]);
});

it('colours that a styling may name have the built-in values that are told', () => {
  const rows = [...read('docs/your-brand.md').matchAll(/^\| (`.*`.*?) \| ((?:the accent|#\w{6}).*?) \|/gm)];
  const told = rows.flatMap(([, names = '', values = '']) => {
    const colors = values.replaceAll('the accent', accentColor).split(', ');
    return [...names.matchAll(/`(.+?)`/g)].map(([, name = ''], index) => ({ name, color: colors[index] ?? colors[0] }));
  });
  expect(told.length).toBeGreaterThan(20);
  const find = (name: string) => name.split('.').reduce<unknown>((part, key) => Object(part)[key], builtInPalette);
  expect(told.filter(({ name, color }) => find(name) !== color)).toEqual([]);
});
