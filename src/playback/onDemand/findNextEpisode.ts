export function findNextEpisode<Episode extends { readonly id: string }>(
  episodes: readonly Episode[],
  episode: { readonly id: string },
): Episode | undefined {
  const index = episodes.findIndex(({ id }) => id === episode.id);
  return index < 0 ? undefined : episodes[index + 1];
}
