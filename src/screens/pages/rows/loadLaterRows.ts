import { loadCode } from '../../../core/loadCode';

export type LaterRows = typeof import('./laterRows');

let laterRows: LaterRows | undefined;

/** Rows that a first row rarely is. Their items wait for this code, so a row that has items has it too. */
export async function loadLaterRows(): Promise<LaterRows> {
  laterRows ??= await loadCode(import('./laterRows'));
  return laterRows;
}

export function findLaterRows(): LaterRows | undefined {
  return laterRows;
}
