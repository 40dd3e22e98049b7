import type shaka from 'shaka-player';
import type { Shaka } from './loadShaka';

const PREFIX = 'licence-';

/** Of a licence service that is told who is watching: has the library ask it by `registerLicenceScheme`. */
export function withLicenceScheme(url: string | undefined): string | undefined {
  return url && PREFIX + url;
}

/**
 * Asks for licences in the library's place: it follows each redirect, and a browser hands the viewer's token to whatever
 * host that names.
 */
export function registerLicenceScheme({ net: { NetworkingEngine }, util }: Shaka): void {
  const { Category, Code, Severity } = util.Error;
  const failure = (code: shaka.util.Error.Code, ...data: unknown[]) =>
    new util.Error(Severity.RECOVERABLE, Category.NETWORK, code, ...data);

  const ask = async (uri: string, request: shaka.extern.Request, type: number): Promise<shaka.extern.Response> => {
    const { method, body, headers } = request;
    try {
      const answer = await fetch(uri, { method, headers, body: body as BodyInit | null, redirect: 'error' });
      const data = await answer.arrayBuffer();
      const received: Record<string, string> = {};
      answer.headers.forEach((value, name) => {
        received[name] = value;
      });
      if (!answer.ok) throw failure(Code.BAD_HTTP_STATUS, uri, answer.status, '', received, type, uri);
      return { uri, originalUri: uri, data, status: answer.status, headers: received, originalRequest: request };
    } catch (error) {
      throw error instanceof util.Error ? error : failure(Code.HTTP_ERROR, uri, error, type);
    }
  };

  const plugin: shaka.extern.SchemePlugin = (address, request, type) => {
    const uri = address.slice(PREFIX.length);
    let giveUp = () => {};
    const answer = new Promise<shaka.extern.Response>((resolve, reject) => {
      giveUp = () => reject(failure(Code.OPERATION_ABORTED, uri, type));
      ask(uri, request, type).then(resolve, reject);
    });
    return new util.AbortableOperation(answer, async () => giveUp());
  };
  // Only what is said to report its progress is held to the library's time limit.
  for (const scheme of ['http', 'https']) {
    NetworkingEngine.registerScheme(PREFIX + scheme, plugin, NetworkingEngine.PluginPriority.APPLICATION, true);
  }
}
