import { Log } from '../../core/log';

/** Nothing where it can't be read: only the purchase decides over its success. */
export async function readBought<Result>(read: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await read();
  } catch (error) {
    Log.error('Purchase', 'What was bought could not be read', error);
    return undefined;
  }
}
