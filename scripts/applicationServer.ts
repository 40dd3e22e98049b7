import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sirv from 'sirv';
import { DEMO_ACCOUNTS } from '../operator/accounts';
import type { Operator } from '../operator/startOperator';
import { readSecurityHeaders } from './securityHeaders';

export const BUILD_FOLDER = process.env.BUILD_FOLDER ?? fileURLToPath(new URL('../dist', import.meta.url));

const LOOPBACK = '127.0.0.1';

export type Middleware = (request: IncomingMessage, response: ServerResponse, next: () => void) => void;

export interface ApplicationServer {
  readonly url: string;
  close(): Promise<void>;
}

/** To a page at `localhost` the operator is another site, which gets none of its cookies back. */
export const leaveLocalhost: Middleware = (request, response, next) => {
  const { host = '' } = request.headers;
  if (!host.startsWith('localhost:')) return next();
  response.writeHead(307, { Location: `http://${host.replace('localhost', LOOPBACK)}${request.url}` }).end();
};

/** The build knows no operator. As in a real deployment, a file beside the application names it. */
export function answerDeployOverride(operator: Operator): Middleware {
  return (request, response, next) => {
    if (request.url !== '/zvfd-deploy-override.json') return next();
    response.writeHead(200, { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' });
    response.end(JSON.stringify(operator.deployOverride));
  };
}

/** Only builds for testers ask. By the profile of the settings and the back office, as the client names them. */
export const answerAccounts: Middleware = (request, response, next) => {
  if (request.url !== '/developer-accounts.json') return next();
  const Prod = Object.values(DEMO_ACCOUNTS).map(({ username, password }) => ({ username, password }));
  response.writeHead(200, { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' });
  response.end(JSON.stringify({ Corandel: { Prod } }));
};

/** The providers' published loaders take a script that is there already, where they would fetch one from afar. */
export function addProviderScripts(operator: Operator, page: string): string {
  return page.replace('</head>', `${operator.providerScripts}</head>`);
}

function answerPage(operator: Operator, folder: string): Middleware {
  return (request, response, next) => {
    if (!operator.providerScripts || !/^\/(\?|$)/.test(request.url ?? '')) return next();
    const page = readFileSync(join(folder, 'index.html'), 'utf8');
    response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8', 'Cache-Control': 'no-cache' });
    response.end(addProviderScripts(operator, page));
  };
}

export function answerFiles(folder: string): Middleware {
  return sirv(folder, {
    dev: true,
    // Every asset has its content's hash in its name.
    setHeaders: (response, path) =>
      response.setHeader('Cache-Control', path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache'),
  });
}

/** Serves on loopback; the first of `middlewares` that does not call `next` answers. Port 0 takes a free one. */
export async function serve(middlewares: readonly Middleware[], port = 0): Promise<ApplicationServer> {
  const server = createServer((request, response) => {
    const run = (index: number) => {
      const middleware = middlewares[index];
      if (middleware) middleware(request, response, () => run(index + 1));
      else response.writeHead(404).end();
    };
    run(0);
  });
  await once(server.listen(port, LOOPBACK), 'listening');
  return {
    url: `http://${LOOPBACK}:${(server.address() as AddressInfo).port}`,
    async close() {
      server.close();
      server.closeAllConnections();
      await once(server, 'close');
    },
  };
}

/** Lets a page measure its own scripts. Its engine then keeps books from the start, which no measurement may pay for. */
export const PROFILING_HEADERS = { 'Document-Policy': 'js-profiling' };

interface ApplicationOptions {
  readonly port?: number;
  /** By default the build for production. */
  readonly folder?: string;
  /** All answers carry them as well. */
  readonly headers?: Readonly<Record<string, string>>;
  /** Are asked before the application's own. */
  readonly middlewares?: readonly Middleware[];
}

/** A build, deployed against `operator`. */
export function serveApplication(
  operator: Operator,
  { port = 0, folder = BUILD_FOLDER, headers = {}, middlewares = [] }: ApplicationOptions = {},
): Promise<ApplicationServer> {
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const scriptHosts = [
    'https://www.googletagmanager.com',
    'https://www.paypal.com',
    ...(operator.providerScripts ? [operator.url] : []),
  ];
  const allHeaders = new Map([...readSecurityHeaders(page, scriptHosts), ...Object.entries(headers)]);
  const addHeaders: Middleware = (_request, response, next) => {
    response.setHeaders(allHeaders);
    next();
  };
  const answers = [answerDeployOverride(operator), answerAccounts, answerPage(operator, folder), answerFiles(folder)];
  return serve([leaveLocalhost, addHeaders, ...middlewares, ...answers], port);
}
