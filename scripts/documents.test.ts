import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, it } from 'vitest';

const DOCUMENTS = [
  'README.md',
  ...readdirSync('docs').map((file) => `docs/${file}`),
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

it('names of the code in documents are those that it has', () => {
  const files = ['src', 'packages/brand', 'operator', 'e2e', 'bench', 'scripts'].flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.(tsx?|js)$/.test(file) && !file.includes('node_modules'))
      .map((file) => join(folder, file)),
  );
  const code = `${files.join('\n')}\n${files.map(read).join('\n')}`;
  const words = new Set(code.match(/\w+/g));
  // Those of several words. A single one is found anywhere.
  const names = DOCUMENTS.flatMap((document) =>
    [...read(document).matchAll(/`([^`\n]+)`/g)].flatMap(([, text = '']) => text.match(/\w*[a-z][A-Z]\w*/g) ?? []),
  );
  expect(names.length).toBeGreaterThan(100);
  expect(names.filter((name) => !words.has(name))).toEqual([]);
});
