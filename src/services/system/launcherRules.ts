/*
 * Throws a NotSupported error for an operation called in the wrong mode: one guard demands
 * launcher mode, the other forbids it, and refusal words the error for both.
 */
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';

export function requireLauncher(operation: string): void {
  if (!mw.configuration.isLauncher) throw refusal(operation, 'non launcher');
}

export function refuseInLauncher(operation: string): void {
  if (mw.configuration.isLauncher) throw refusal(operation, 'launcher');
}

function refusal(operation: string, mode: string): MWError {
  return new MWError(MWErrorType.NotSupported, `System: ${operation}() can not be called in ${mode} mode`);
}
