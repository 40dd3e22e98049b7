import { fieldsOf, numberOf } from '../../../core/lenient';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';

/** They all stand in one address. */
const MOST_AT_ONCE = 100;

/** In seconds, by the id of the title. What has none has not been begun. */
export async function fetchPositions(
  { commands }: PellagonAdapter,
  titleIds: readonly string[],
): Promise<ReadonlyMap<string, number>> {
  const parts: (readonly string[])[] = [];
  for (let start = 0; start < titleIds.length; start += MOST_AT_ONCE) {
    parts.push(titleIds.slice(start, start + MOST_AT_ONCE));
  }
  const answers = await Promise.all(parts.map((ids) => commands.ask(command('vod_get_bookmarks', ids))));
  return new Map(
    answers.flatMap(({ bookmarks }) =>
      Object.entries(fieldsOf(bookmarks)).map(([id, seconds]) => [id, Math.max(numberOf(seconds), 0)] as const),
    ),
  );
}
