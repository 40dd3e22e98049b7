import type { Pages } from '../core/pages';

/** The ids of each page run together, such as "abc de". An empty page is "-". */
export async function spellPages(pages: Pages<{ readonly id: string }>): Promise<string> {
  const { value, done } = await pages.next();
  const page = value.map(({ id }) => id).join('') || '-';
  return done ? page : `${page} ${await spellPages(pages)}`;
}
