import { createServer } from 'vite';
import { startOperator } from '../operator/startOperator';
import { addProviderScripts, answerDeployOverride } from './applicationServer';
import { choosePortOrExit } from './port';
import { printWelcome } from './welcome';

const port = await choosePortOrExit();
const isPellagon = Boolean(process.env.VITE_SCRIPTED_PELLAGON);
// That back office knows no guests.
const operator = await startOperator({
  welcomesGuests: !isPellagon,
  backOffice: isPellagon ? 'Pellagon' : 'Vrx8',
  paymentMethods: ['stripe'],
});
const server = await createServer({
  clearScreen: false,
  server: { host: '127.0.0.1', port, strictPort: true },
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
