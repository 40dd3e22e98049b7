import { serve } from './applicationServer';

const DEFAULT_PORT = 8080;

/** The port that `PORT` names, or a free one for 0. Ends the process with advice when it can't be had. */
export async function choosePortOrExit(): Promise<number> {
  const port = Number(process.env.PORT || DEFAULT_PORT);
  try {
    const probe = await serve([], port);
    await probe.close();
    return Number(new URL(probe.url).port || 80);
  } catch (error) {
    const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
    const problem = isTaken ? `Port ${port} is taken by another program` : `Port ${process.env.PORT} can't be used`;
    console.error(`${problem}. Choose another one, for example: PORT=8090 npm run ${process.env.npm_lifecycle_event}`);
    process.exit(1);
  }
}
