import { build } from 'vite';
import { startOperator } from '../operator/startOperator';
import { serveApplication } from './applicationServer';
import { choosePortOrExit } from './port';
import { printWelcome } from './welcome';

const port = await choosePortOrExit();
console.log('Building the application…');
await build({ logLevel: 'warn' });
const operator = await startOperator({ welcomesGuests: true, paymentMethods: ['stripe'] });
const application = await serveApplication(operator, { port });
printWelcome(application.url, operator.url);
