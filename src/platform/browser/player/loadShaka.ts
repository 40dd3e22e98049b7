import type shaka from 'shaka-player';
import scriptUrl from 'shaka-player/dist/shaka-player.compiled.js?url';
import { CodeLoadError, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { registerLicenceScheme } from './licenceScheme';
import { watchParsers } from './parsedManifests';
import { isShakaError } from './shakaErrors';

export type Shaka = typeof shaka;

const LOAD_TIMEOUT_MS = 30 * SECOND_MS;

let loading: Promise<Shaka> | undefined;

/** By a script element: a browser remembers an `import()` that failed, and would refuse every further attempt. */
export function loadShaka(): Promise<Shaka> {
  loading ??= new Promise((resolve, reject) => {
    // One that has failed stays in the page up to here, since a reload asks anew for what is named there.
    document.querySelector(`script[src="${scriptUrl}"]`)?.remove();
    const script = document.createElement('script');
    const fail = (error: MWError) => {
      cancelTimeout();
      script.onload = script.onerror = null;
      loading = undefined;
      reject(error);
    };
    const lose = () => fail(new CodeLoadError(new Error('The player library could not be loaded')));
    // It isn't lost: on a slow network, a reload would only begin anew.
    const cancelTimeout = startTimer(LOAD_TIMEOUT_MS, () =>
      fail(new MWError(MWErrorType.NetworkRequestFailed, 'The player library is still on its way')),
    );
    script.onerror = lose;
    script.onload = () => {
      const library = (window as { shaka?: Shaka }).shaka;
      // A captive portal answers with a page of its own.
      if (!library) return lose();
      cancelTimeout();
      library.polyfill.installAll();
      watchParsers(library);
      registerLicenceScheme(library);
      ignoreEndedOperations(library);
      resolve(library);
    };
    script.src = scriptUrl;
    document.head.appendChild(script);
  });
  return loading;
}

/** A stream that is taken down as it starts refuses what was still queued, and the library awaits only a part of that. */
function ignoreEndedOperations({ util }: Shaka): void {
  addEventListener('unhandledrejection', (event) => {
    const { reason } = event;
    if (isShakaError(reason) && reason.code === util.Error.Code.OBJECT_DESTROYED) event.preventDefault();
  });
}
