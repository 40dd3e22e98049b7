import { serve } from './applicationServer';

const DEFAULT_PORT = 8080;

/** The port that `PORT` names, or a free one for 0. Ends the process with advice when it can't be had. */
export async function choosePortOrExit(): Promise<number> {
  const port = process.env.PORT || DEFAULT_PORT;
  try {
    const probe = await serve([], Number(port));
    await probe.close();
    return Number(new URL(probe.url).port || 80);
  } catch (error) {
    const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
    const problem = isTaken ? `Port ${port} is taken by another program` : `Port ${port} can't be used`;
    console.error(`${problem}. Name another one in the variable PORT, such as 8090`);
    process.exit(1);
  }
}
