import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { BackOfficeAdapter } from './BackOfficeAdapter';
import type { BOEvents } from './backOfficeEvents';

let instance: BackOfficeAdapter | undefined;

/** Stands in while no back office is chosen. Every operation that is not written here rejects with `NotConfigured`. */
export class InvalidBO extends EventEmitter<BOEvents> {
  static getInstance(): BackOfficeAdapter {
    instance ??= new Proxy(new InvalidBO(), { get: readOrRefuse }) as unknown as BackOfficeAdapter;
    return instance;
  }

  /** The configuration asks this from its first moment. */
  isFeatureSupported(): boolean {
    return false;
  }

  createConfiguration(): ReturnType<BackOfficeAdapter['createConfiguration']> {
    return mw.configuration;
  }
}

function readOrRefuse(placeholder: InvalidBO, name: string | symbol): unknown {
  // With a `then` it would pass for a promise.
  if (name in placeholder || typeof name === 'symbol' || name === 'then') return Reflect.get(placeholder, name);
  return () => Promise.reject(new MWError(MWErrorType.NotConfigured, `${name}: no back office is chosen`));
}
