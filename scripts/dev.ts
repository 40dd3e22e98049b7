import { createServer } from 'vite';
import {
  addProviderScripts,
  answerAccounts,
  answerDeployOverride,
  leaveLocalhost,
  PROFILING_HEADERS,
} from './applicationServer';
import { startLocalOperatorOrExit } from './localOperator';
import { choosePortOrExit } from './port';
import { printWelcome } from './welcome';

// The sign-in then offers the accounts below.
process.env.VITE_FILL_CREDENTIALS ??= 'true';
// A phone in one window casts to another.
process.env.VITE_CAST_RECEIVER ??= 'true';

const port = await choosePortOrExit();
const operator = await startLocalOperatorOrExit();
const server = await createServer({
  clearScreen: false,
  server: { host: '127.0.0.1', port, strictPort: true, headers: PROFILING_HEADERS },
  plugins: [
    {
      name: 'local-operator',
      configureServer: ({ middlewares }) =>
        void middlewares.use(leaveLocalhost).use(answerDeployOverride(operator)).use(answerAccounts),
      transformIndexHtml: (page) => addProviderScripts(operator, page),
    },
  ],
});
await server.listen();
printWelcome(`http://127.0.0.1:${port}`, operator.url);
