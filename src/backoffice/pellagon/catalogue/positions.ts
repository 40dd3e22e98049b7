import { inGroups } from '../../../core/inGroups';
import { fieldsOf, numberOf } from '../../../core/lenient';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command, MOST_IDS } from '../protocol/commands';

/** In seconds, by the id of the title. What has none has not been begun. */
export async function fetchPositions(
  { commands }: PellagonAdapter,
  titleIds: readonly string[],
): Promise<ReadonlyMap<string, number>> {
  const groups = inGroups(titleIds, MOST_IDS);
  const answers = await Promise.all(groups.map((ids) => commands.ask(command('vod_get_bookmarks', ids))));
  return new Map(
    answers.flatMap(({ bookmarks }) =>
      Object.entries(fieldsOf(bookmarks)).map(([id, seconds]) => [id, Math.max(numberOf(seconds), 0)] as const),
    ),
  );
}
