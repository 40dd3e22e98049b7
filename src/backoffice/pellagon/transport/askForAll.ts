import type { Fields } from '../../../core/lenient';
import { fieldsOf, recordsOf } from '../../../core/lenient';
import type { Command, Paging } from '../protocol/commands';
import type { CommandRequester } from './CommandRequester';

const PAGE_SIZE = 50;

/** The titles of a list, page after page. */
export async function askForAll(
  commands: Pick<CommandRequester, 'ask'>,
  createCommand: (page: Paging) => Command,
): Promise<readonly Fields[]> {
  const titles: Fields[] = [];
  for (;;) {
    const page = createCommand({ startIndex: titles.length, size: PAGE_SIZE });
    const { vodMedia, resultsInfo } = await commands.ask(page);
    const found = recordsOf(vodMedia);
    titles.push(...found);
    // "More" after nothing would be asked for without end.
    if (!fieldsOf(resultsInfo).hasMore || found.length === 0) return titles;
  }
}
