import { expect, it, vi } from 'vitest';
import { doNothing } from '../../core/stableDefaults';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { tellAlone } from './paymentTurn';

it('one window alone tells of a return, until it has ended', async () => {
  let isHeld = false;
  const holdTurn = async () => {
    if (isHeld) return undefined;
    isHeld = true;
    return () => {
      isHeld = false;
    };
  };
  Object.assign(bindFakePlatform().storage, { holdTurn });
  const other = vi.fn(async () => {});
  const fail = async () => {
    await tellAlone('token', other);
    throw new Error('The page is gone');
  };
  await tellAlone('token', fail).catch(doNothing);
  expect(other).not.toHaveBeenCalled();
  await tellAlone('token', other);
  expect(other).toHaveBeenCalledOnce();
});
