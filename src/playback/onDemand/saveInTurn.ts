/** The newest save of each entry. Shared by all playbacks: the save of a stop may still run when the next has begun. */
const newestSaves = new Map<string, Promise<void>>();

/** Runs after the earlier saves of the entry, so that none of them overwrites it; not at all if a newer one waits. */
export async function saveInTurn(entry: string, save: () => Promise<void>): Promise<void> {
  const earlier = newestSaves.get(entry);
  const saveUnlessOutdated = async () => {
    if (newestSaves.get(entry) === turn) await save();
  };
  const turn: Promise<void> = earlier ? earlier.then(saveUnlessOutdated, saveUnlessOutdated) : save();
  newestSaves.set(entry, turn);
  try {
    await turn;
  } finally {
    if (newestSaves.get(entry) === turn) newestSaves.delete(entry);
  }
}

/** Resolves when the saves that run or wait now are over, however they end. */
export async function waitForSaves(): Promise<void> {
  await Promise.allSettled(newestSaves.values());
}
