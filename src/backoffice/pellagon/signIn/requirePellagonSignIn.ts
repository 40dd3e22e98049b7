import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { boProxy } from '../../core/boProxy';
import { PellagonSSOAdapter } from './PellagonSSOAdapter';

/** For what only this way of signing in has. Ask at each use: the adapters are built side by side, and replaced. */
export function requirePellagonSignIn(): PellagonSSOAdapter {
  const { sso } = boProxy;
  if (sso instanceof PellagonSSOAdapter) return sso;
  throw new MWError(MWErrorType.ImproperConfiguration, 'This back office needs its own way of signing in');
}
