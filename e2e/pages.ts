import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { serve } from '../scripts/applicationServer';

/** Pages that are no part of the product. */
const BUILDERS = {
  gallery: async (folder: string) => (await import('../scripts/buildGallery')).buildGallery(folder),
  stage: async (folder: string) => (await import('./playback/buildStage')).buildStage(folder),
};

export type PageName = keyof typeof BUILDERS;

/** Runs once, in the process that starts the workers. It builds a page when a worker first asks for it. */
export default async function offerPages(): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), 'pages-'));
  const builds = new Map<string, Promise<void>>();
  const server = await serve([
    ({ url = '' }, response) => {
      const name = url.slice(1) as PageName;
      const build = builds.get(name) ?? BUILDERS[name](join(folder, name));
      builds.set(name, build);
      build.then(
        () => response.end(join(folder, name)),
        (error) => response.writeHead(500).end(String(error)),
      );
    },
  ]);
  process.env.PAGES_URL = server.url;
  // Each worker has operators of its own, and would draw hundreds of the same pictures.
  process.env.PICTURES_FOLDER = await mkdtemp(join(folder, 'pictures-'));
  return async () => {
    await server.close();
    await rm(folder, { recursive: true });
  };
}

/** Answers the folder of its files. */
export async function obtainPage(name: PageName): Promise<string> {
  const response = await fetch(`${process.env.PAGES_URL}/${name}`);
  const answer = await response.text();
  if (!response.ok) throw new Error(answer);
  return answer;
}
