import { beforeEach, expect, it, vi } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { DAY_MS, SECOND_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { PinTries } from './PinTries';

beforeEach(() => {
  bindFakePlatform();
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

const fail = (type: MWErrorType) =>
  expect(new PinTries('ann').judge(Promise.reject(new MWError(type)))).rejects.toMatchObject({ type });
const readPauseS = async (id = 'ann') => new PinTries(id).readPauseS();

async function refuse(times: number): Promise<void> {
  for (let time = 0; time < times; time++) await fail(MWErrorType.IncorrectPin);
}

it('three refusals in a row are followed by the same pause each time, for that PIN alone', async () => {
  const pauses = [];
  for (let refusals = 1; refusals <= 9; refusals++) {
    await refuse(1);
    pauses.push(await readPauseS());
    vi.advanceTimersByTime((await readPauseS()) * SECOND_MS);
  }
  expect(pauses).toEqual([0, 0, 30, 0, 0, 30, 0, 0, 30]);
  await refuse(2);
  expect(await readPauseS('ben')).toBe(0);
  await new PinTries('ann').judge(Promise.resolve());
  await refuse(1);
  expect(await readPauseS()).toBe(0);
});

it('slips that lie apart don’t add up', async () => {
  for (let slips = 0; slips < 6; slips++) {
    await refuse(1);
    vi.advanceTimersByTime(31 * SECOND_MS);
  }
  expect(await readPauseS()).toBe(0);
});

it('an outage is no refusal, and a sign-out no way round the pause', async () => {
  await refuse(2);
  await fail(MWErrorType.NetworkNoConnection);
  expect(await readPauseS()).toBe(0);
  await refuse(1);
  const kept = await asyncStorage.getCrossLoginData();
  await asyncStorage.clear(kept.map(({ key }) => key));
  expect(await readPauseS()).toBe(30);
});

it('the pause ends also on a device whose clock has been set back meanwhile', async () => {
  await refuse(3);
  vi.setSystemTime(Date.now() - 300 * DAY_MS);
  expect(await readPauseS()).toBe(30);
  vi.setSystemTime(Date.now() + 20 * SECOND_MS);
  expect(await readPauseS()).toBe(10);
});
