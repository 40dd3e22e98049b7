import { createServer } from 'vite';
import { addProviderScripts, answerDeployOverride, PROFILING_HEADERS } from './applicationServer';
import { startLocalOperatorOrExit } from './localOperator';
import { choosePortOrExit } from './port';
import { printWelcome } from './welcome';

const port = await choosePortOrExit();
const operator = await startLocalOperatorOrExit();
const server = await createServer({
  clearScreen: false,
  server: { host: '127.0.0.1', port, strictPort: true, headers: PROFILING_HEADERS },
  plugins: [
    {
      name: 'local-operator',
      configureServer: ({ middlewares }) => void middlewares.use(answerDeployOverride(operator)),
      transformIndexHtml: (page) => addProviderScripts(operator, page),
    },
  ],
});
await server.listen();
printWelcome(`http://127.0.0.1:${port}`, operator.url);
