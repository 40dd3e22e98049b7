/*
 * Starts the application with a local operator. Port and back office are settled before the slow
 * build, as a bad choice of either ends the process.
 */
import { build } from 'vite';
import { PROFILING_HEADERS, serveApplication } from './applicationServer';
import { startLocalOperatorOrExit } from './localOperator';
import { choosePortOrExit } from './port';
import { printWelcome } from './welcome';

const port = await choosePortOrExit();
const operator = await startLocalOperatorOrExit();
console.log('Building the application…');
await build({ logLevel: 'warn' });
const application = await serveApplication(operator, { port, headers: PROFILING_HEADERS });
printWelcome(application.url, operator.url);
