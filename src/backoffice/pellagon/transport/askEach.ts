import { Log } from '../../../core/log';

/** Asks all side by side, such as each vendor. Who fails adds nothing to the lists, and only where all fail it rejects. */
export async function askEach<Subject, Item>(
  subjects: readonly Subject[],
  ask: (subject: Subject) => Promise<readonly Item[]>,
): Promise<(readonly Item[])[]> {
  const failures: unknown[] = [];
  const lists = await Promise.all(
    subjects.map((subject) =>
      ask(subject).catch((error: unknown): readonly Item[] => {
        Log.warn('PellagonAdapter', 'Left out of the answers:', subject, error);
        failures.push(error);
        return [];
      }),
    ),
  );
  if (failures.length > 0 && failures.length === subjects.length) throw failures[0];
  return lists;
}
