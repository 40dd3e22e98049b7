import { expect, it } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { MWErrorType } from '../../../core/errorTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { mayBeDone } from '../../core/errorKinds';
import { fetchAnswer } from './fetchAnswer';

it.each([
  { body: {}, isOpen: true },
  { body: { code: MWErrorType.HttpBadRequest }, isOpen: false },
])('the status 400 is a bad request, and with $body leaves open what was done: $isOpen', async ({ body, isOpen }) => {
  const { http } = bindFakePlatform();
  bindFakeMiddleware({ configuration: new Configuration() });
  http.on('order', jsonResponse(body, 400));
  const error: unknown = await fetchAnswer('test', 'https://vendor.test/order', {}, {}).catch((reason) => reason);
  expect(error).toMatchObject({ type: MWErrorType.HttpBadRequest });
  expect(mayBeDone(error)).toBe(isOpen);
});
