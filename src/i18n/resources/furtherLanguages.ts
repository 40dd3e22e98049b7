import { merge } from '../bundles';
import type { SomeTexts } from '../textKeys';

type Load = () => Promise<{ readonly texts: SomeTexts }>;

interface Files {
  readonly first: Load;
  readonly later: Load;
}

/**
 * The languages that may lack the newest texts; English stands in for those. The start knows only their names: with a
 * line for each file it would be a kilobyte longer.
 */
const files = new Map<string, Files>([
  ['de', { first: () => import('./de/first'), later: () => import('./de/later') }],
  ['el', { first: () => import('./el/first'), later: () => import('./el/later') }],
  ['es', { first: () => import('./es/first'), later: () => import('./es/later') }],
  ['fr', { first: () => import('./fr/first'), later: () => import('./fr/later') }],
  ['it', { first: () => import('./it/first'), later: () => import('./it/later') }],
  ['nl', { first: () => import('./nl/first'), later: () => import('./nl/later') }],
  ['pt', { first: () => import('./pt/first'), later: () => import('./pt/later') }],
  ['ru', { first: () => import('./ru/first'), later: () => import('./ru/later') }],
]);

export async function loadFirstTexts(language: string): Promise<SomeTexts> {
  return (await files.get(language)?.first())?.texts ?? {};
}

export async function loadEveryText(language: string): Promise<SomeTexts> {
  const [first, later] = await Promise.all([loadFirstTexts(language), files.get(language)?.later()]);
  return merge(first, later?.texts ?? {});
}
