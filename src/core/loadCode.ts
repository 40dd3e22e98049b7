import { EventEmitter } from './EventEmitter';
import { CodeLoadError } from './errors';
import { Log } from './log';

type Loader<Module> = () => Promise<Module>;

const codesOfFirstScreen: Loader<unknown>[] = [];
const laterCodes: Loader<unknown>[] = [];

let isLossUnheard = false;

/** Code that was needed is gone, as on a page that was open when a new version took the place of its own. */
export const codeLosses = new EventEmitter<{ lost: [] }>({
  // A link that the application starts with needs its code before anybody listens.
  onAnyListeners() {
    if (!isLossUnheard) return;
    isLossUnheard = false;
    codeLosses.notify('lost');
  },
});

/**
 * The door to code that few viewers need, at its first use: `await loadCode(import('./management'))`. Where it fails, the
 * viewer is offered to reload, so what they wouldn't miss is a plain `import()`.
 */
export function loadCode<Module>(code: Promise<Module>): Promise<Module> {
  return code.catch((error: unknown) => {
    throw loseCode(error);
  });
}

/** Also for `laterCode` that a press has asked for: by itself that fails without a word, since most of it comes ahead. */
export function loseCode(cause: unknown): CodeLoadError {
  isLossUnheard = !codeLosses.hasListeners('lost');
  codeLosses.notify('lost');
  return new CodeLoadError(cause);
}

/**
 * The door to code that every viewer may need, but no first frame. It comes at its first use, or ahead of it in the first
 * pause. Whoever asks goes on in turn, also when it is there already.
 */
export function laterCode<Module>(load: Loader<Module>): Loader<Module> {
  let loading: Promise<Module> | undefined;
  const loadOnce = () => {
    loading ??= load().catch((error: unknown) => {
      // Some browsers do ask again.
      loading = undefined;
      throw new CodeLoadError(error);
    });
    return loading;
  };
  laterCodes.push(loadOnce);
  return loadOnce;
}

/** For what nobody asks for, and a start can do without: it comes in the first pause, and not before. */
export function codeOfFirstPause<Module>(load: Loader<Module>): Promise<Module> {
  return new Promise((resolve) => {
    laterCodes.push(async () => resolve(await load()));
  });
}

/**
 * For what tells of a lost network, and never rejects. It waits for no pause, since nothing can be fetched once it is
 * needed.
 */
export function codeOfFirstScreen(load: Loader<unknown>): void {
  codesOfFirstScreen.push(load);
}

export const loadCodeOfFirstScreen = () => Promise.all(codesOfFirstScreen.map((load) => load()));

/**
 * One after the other, so that a key never waits for all of it. `loadWith` may wait for the network: some browsers never
 * ask again for what they couldn't get once.
 */
export async function loadAllLaterCode(loadWith = <Module>(load: Loader<Module>) => load()): Promise<void> {
  await loadCodeOfFirstScreen();
  for (const load of laterCodes) {
    await loadWith(load).catch((error: unknown) => Log.warn('loadCode', 'Some code could not be fetched ahead', error));
  }
}
